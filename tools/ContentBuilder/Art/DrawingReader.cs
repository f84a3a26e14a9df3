/*
 * Reads SVG files into Drawing records and checks them on the way, so that errors name the file
 * and the place in it. The constructor loads the shared definitions once; each Read then loads one
 * drawing, copies into it the definitions it refers to, directly or through others, and turns the
 * attributes of its root into baked pixels. ArtBaker calls Read on one reader from several
 * threads, so Read must not change the reader's fields.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Tallbrook.ContentBuilder.Art;

/// <summary>Reads drawings and gives each the shared gradients, filters and shapes that it uses.</summary>
internal sealed partial class DrawingReader
{
    private readonly string m_folder;
    /// <summary>
    /// Shared definitions by id, filled only by the constructor.
    /// </summary>
    private readonly Dictionary<string, XElement> m_shared = [];

    /// <param name="folder">The art folder; the defs of its shared.svg are the shared definitions.</param>
    public DrawingReader(string folder)
    {
        m_folder = folder;
        if (!File.Exists(SharedPath(folder)))
            return;
        // Only direct children of a defs element are entered. What lies deeper is copied along
        // with its parent and can't be looked up by its own id.
        foreach (XElement element in Load(SharedPath(folder)).Descendants().Where(e => e.Parent?.Name.LocalName == "defs"))
        {
            if (element.Attribute("id") is { } id && !m_shared.TryAdd(id.Value, element))
                throw new ContentException(SharedPath(folder), id, $"There are two definitions \"{id.Value}\".");
        }
    }

    public static string SharedPath(string folder) => Path.Combine(folder, "shared.svg");

    public Drawing Read(string file)
    {
        XDocument document = Load(file);
        XElement root = document.Root!;
        if (root.Name.LocalName != "svg")
            throw new ContentException(file, root, "This is no SVG drawing.");
        AddShared(file, document);

        // Sizes, borders and pixels per unit all grow with the scale, so a drawing keeps its size
        // in units: 200 wide at scale 1.5 becomes 300 pixels at 192 per unit instead of 200 at
        // 128.
        float scale = Positive(file, root, "data-scale", 1f);
        int width = Pixels(file, root, "width", scale);
        int height = Pixels(file, root, "height", scale);
        float[] pivot = Numbers(file, root, "data-pivot", [0.5f, 0.5f]);
        float[] border = Numbers(file, root, "data-border", [0f, 0f, 0f, 0f]);
        // Borders are still in the drawing's own pixels here, while width and height are baked,
        // hence the division. With 300 baked pixels at scale 1.5, left and right may take 200
        // together. Unset borders are 0 and can't get here, so the attribute exists when this
        // throws.
        if (border[0] + border[2] > width / scale || border[1] + border[3] > height / scale)
            throw new ContentException(file, root.Attribute("data-border")!, "The borders are wider than the drawing.");
        // A FieldReach of 0 means that no distances are baked, so data-field must be above 0 where
        // it is given.
        return new Drawing(
            Path.ChangeExtension(Path.GetRelativePath(m_folder, file), null).Replace('\\', '/'),
            file,
            document,
            width,
            height,
            scale,
            Positive(file, root, "data-ppu", 128f) * scale,
            new Vector2(pivot[0], pivot[1]),
            new Vector4(border[0], border[1], border[2], border[3]) * scale,
            root.Attribute("data-field") is null ? 0f : Positive(file, root, "data-field", 0f) * scale);
    }

    /// <summary>
    /// Captures the id in url(#a), with or without quotes around it.
    /// </summary>
    [GeneratedRegex("""url\(\s*['"]?#([^)'"\s]+)""")]
    private static partial Regex UrlReference();

    private static XDocument Load(string file)
    {
        try
        {
            return XDocument.Load(file, LoadOptions.SetLineInfo);
        }
        catch (XmlException exception)
        {
            throw new ContentException(file, exception.LineNumber, exception.LinePosition, exception.Message);
        }
    }

    /// <summary>The ids that the element and what it holds refer to, with the attributes that do.</summary>
    private static IEnumerable<(string Id, XObject Where)> References(XElement element)
    {
        foreach (XElement user in element.DescendantsAndSelf())
        {
            foreach (XAttribute attribute in user.Attributes())
            {
                // The local name covers both href and xlink:href. Links that don't begin with #
                // point outside the document and are passed over.
                if (attribute.Name.LocalName == "href" && attribute.Value.StartsWith('#'))
                    yield return (attribute.Value[1..], attribute);
                foreach (Match match in UrlReference().Matches(attribute.Value))
                    yield return (match.Groups[1].Value, attribute);
            }
        }
    }

    private static int Pixels(string file, XElement root, string name, float scale)
    {
        if (root.Attribute(name) is not { } attribute)
            throw new ContentException(file, root, $"The drawing has no {name}.");
        int pixels = (int)MathF.Round(Number(file, attribute, attribute.Value.Replace("px", "")) * scale);
        // Checked after rounding, so a side of 0.4 baked pixels is refused too.
        return pixels > 0 ? pixels : throw new ContentException(file, attribute, $"The {name} must be above 0.");
    }

    private static float Positive(string file, XElement root, string name, float unset)
    {
        // If the attribute is missing, this gives the caller's own value, which must be above 0
        // because the error needs an attribute to point at. For data-field the caller passes 0,
        // but only calls when the attribute is there.
        float number = Numbers(file, root, name, [unset])[0];
        return number > 0f ? number : throw new ContentException(file, root.Attribute(name)!, $"{name} must be above 0.");
    }

    private static float[] Numbers(string file, XElement root, string name, float[] unset)
    {
        if (root.Attribute(name) is not { } attribute)
            return unset;
        string[] parts = attribute.Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        // The length of the fallback also sets how many numbers are required: data-pivot="0.5 0"
        // passes and data-pivot="0.5" is refused.
        return parts.Length == unset.Length
            ? [.. parts.Select(p => Number(file, attribute, p))]
            : throw new ContentException(file, attribute, $"{name} takes {unset.Length} numbers, not \"{attribute.Value}\".");
    }

    /// <summary>
    /// The invariant culture reads "0.5" alike on every machine. TryParse also accepts NaN and
    /// infinity, which would spoil the sizes, so they are refused here.
    /// </summary>
    private static float Number(string file, XAttribute attribute, string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number)
            ? number
            : throw new ContentException(file, attribute, $"\"{text}\" is no number.");

    private void AddShared(string file, XDocument document)
    {
        // Starts with the ids in the drawing itself, so its own definition wins over a shared one
        // of the same name.
        HashSet<string> known = [.. document.Descendants().Attributes("id").Select(a => a.Value)];
        XElement definitions = new(document.Root!.Name.Namespace + "defs");
        // Works through references in turn: if the drawing uses filter a and a uses gradient b,
        // taking a from the queue adds b to it.
        Queue<(string Id, XObject Where)> open = new(References(document.Root));
        while (open.TryDequeue(out (string Id, XObject Where) reference))
        {
            // Each id is handled once, which also ends the loop when definitions refer to each
            // other in a circle.
            if (!known.Add(reference.Id))
                continue;
            if (!m_shared.TryGetValue(reference.Id, out XElement? shared))
                throw new ContentException(file, reference.Where, $"Nothing here and nothing in shared.svg is called \"{reference.Id}\".");
            // The shared element already has a parent, so Add puts in a copy and m_shared stays as
            // it was for other drawings.
            definitions.Add(shared);
            // Ids within the copy are now in the drawing too, so later references to them need no
            // lookup.
            known.UnionWith(shared.Descendants().Attributes("id").Select(a => a.Value));
            // Keeps the place in the drawing that led here, since an error is reported against the
            // drawing's file and not against shared.svg.
            foreach ((string id, _) in References(shared))
                open.Enqueue((id, reference.Where));
        }

        document.Root.AddFirst(definitions);
    }
}
