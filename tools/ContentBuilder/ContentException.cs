using System.Globalization;
using System.Text.Json;
using System.Xml;
using System.Xml.Linq;

namespace Tallbrook.ContentBuilder;

/// <summary>A fault in a content file, printed in the form that build tools turn into a link.</summary>
/// <param name="line">Counted from 1, like the column.</param>
internal class ContentException(string file, int line, int column, string message, Exception? cause = null) : Exception(message, cause)
{
    public ContentException(string file, string message)
        : this(file, 1, 1, message)
    {
    }

    public ContentException(string file, JsonException fault)
        : this(file, (int)(fault.LineNumber ?? 0) + 1, (int)(fault.BytePositionInLine ?? 0) + 1, WithoutPlace(fault.Message), fault)
    {
    }

    /// <param name="where">The element or attribute at fault, read with line numbers.</param>
    public ContentException(string file, XObject where, string message)
        : this(file, ((IXmlLineInfo)where).LineNumber, ((IXmlLineInfo)where).LinePosition, message)
    {
    }

    public string File { get; } = file;

    public int Line { get; } = line;

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{File}({Line},{column}): error CONTENT: {Message}");

    /// <summary>The reader ends its messages with the place, counted from 0.</summary>
    private static string WithoutPlace(string message) => message.Split(" Path: ")[0].Split(" LineNumber: ")[0];
}
