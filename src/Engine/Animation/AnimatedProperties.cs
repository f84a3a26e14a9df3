/*
 * Maps track names to typed read and write delegates on components. The static constructor fills
 * the table with the built-in names, and the Add overloads let components append more. Each
 * overload wraps its delegates in an AnimatedProperty that packs the field into the shared
 * AnimatedValue and unpacks it again. WithName looks a name up in the table first and builds
 * properties for shader values on the spot when the name has the material prefix. Registration
 * order matters, because it is the order of the candidates under a shared name.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// Everything that clips can write, by the name that tracks use. Components add their own fields here, before the first
/// clip that names them is loaded. Several components may share a name: a track then writes the first that the object has.
/// </summary>
public static class AnimatedProperties
{
    private const string MaterialPrefix = "material.";

    private static readonly Dictionary<string, List<AnimatedProperty>> s_properties = [];

    static AnimatedProperties()
    {
        // The position is a struct behind a property, so one axis is changed by assigning a copy;
        // the other two keep what they hold at that moment.
        Add<Transform>("x", t => t.LocalPosition.X, (t, x) => t.LocalPosition = t.LocalPosition with { X = x });
        Add<Transform>("y", t => t.LocalPosition.Y, (t, y) => t.LocalPosition = t.LocalPosition with { Y = y });
        Add<Transform>("z", t => t.LocalPosition.Z, (t, z) => t.LocalPosition = t.LocalPosition with { Z = z });
        Add<Transform>("scaleX", t => t.LocalScale.X, (t, x) => t.LocalScale = t.LocalScale with { X = x });
        Add<Transform>("scaleY", t => t.LocalScale.Y, (t, y) => t.LocalScale = t.LocalScale with { Y = y });
        // Takes X and Y from the track and keeps the current Z, so moving an object in the plane
        // leaves its depth alone.
        Add<Transform>("position", t => Flat(t.LocalPosition), (t, v) => t.LocalPosition = new Vector3(v, t.LocalPosition.Z));
        Add<Transform>("scale", t => Flat(t.LocalScale), (t, v) => t.LocalScale = new Vector3(v, t.LocalScale.Z));
        // Reads only the Z angle, but a write replaces the whole rotation with one made from that
        // single number.
        Add(
            "rotation",
            new AnimatedProperty<Transform>(
                PropertyKind.Angle, 1, t => new AnimatedValue(t.LocalEulerAngles.Z), (t, v) => t.LocalRotation = Rotations.FromDegrees(v.Number)));
        // The fourth number is padding: the size of 3 leaves it out, and the write drops it.
        Add(
            "angles",
            new AnimatedProperty<Transform>(
                PropertyKind.Angle,
                3,
                t => new AnimatedValue(new Vector4(t.LocalEulerAngles, 0f)),
                (t, v) => t.LocalEulerAngles = v.Numbers.AsVector3()));
        // The active flag belongs to the scene object, so the transform serves only as the
        // component through which to reach it.
        Add<Transform>("active", t => t.SceneObject.ActiveSelf, (t, isOn) => t.SceneObject.SetActive(isOn));
        Add<RectTransform>("anchoredPosition", t => t.AnchoredPosition, (t, v) => t.AnchoredPosition = v);
        Add<RectTransform>("sizeDelta", t => t.SizeDelta, (t, v) => t.SizeDelta = v);
        Add<Renderer>("enabled", r => r.Enabled, (r, isOn) => r.Enabled = isOn);
        Add<UiGraphic>("enabled", g => g.Enabled, (g, isOn) => g.Enabled = isOn);

        AddColor<SpriteRenderer>(r => r.Color, (r, color) => r.Color = color);
        AddColor<Puppet>(p => p.Color, (p, color) => p.Color = color);
        AddColor<PuppetPart>(p => p.Color, (p, color) => p.Color = color);
        AddColor<WorldText>(t => t.Color, (t, color) => t.Color = color);
        // The cast cuts off the fraction, so a track between 2 and 3 gives 2 until it reaches 3.
        Add<SortingGroup>("sortingOrder", g => g.SortingOrder, (g, order) => g.SortingOrder = (int)order);
        // Comes before the colors of UiGraphic, which also register "alpha": on an object with
        // both components the group is found first and fades as a whole.
        Add<CanvasGroup>("alpha", g => g.Alpha, (g, alpha) => g.Alpha = alpha);
        AddColor<UiGraphic>(g => g.Color, (g, color) => g.Color = color);
        AddAsset<SpriteRenderer, Sprite>("sprite", r => r.Sprite, (r, sprite) => r.Sprite = sprite);
        AddAsset<PuppetPart, Sprite>("sprite", p => p.Sprite, (p, sprite) => p.Sprite = sprite);
        AddAsset<UiImage, Sprite>("sprite", i => i.Sprite, (i, sprite) => i.Sprite = sprite);
        Add<UiImage>("fillAmount", i => i.FillAmount, (i, amount) => i.FillAmount = amount);
    }

    /// <summary>
    /// The single number is copied into all four places of the value, and only X is read back.
    /// </summary>
    public static void Add<T>(string name, Func<T, float> read, Action<T, float> write)
        where T : Component =>
        Add(name, new AnimatedProperty<T>(PropertyKind.Number, 1, c => new AnimatedValue(read(c)), (c, v) => write(c, v.Number)));

    public static void Add<T>(string name, Func<T, Vector2> read, Action<T, Vector2> write)
        where T : Component =>
        Add(
            name,
            new AnimatedProperty<T>(
                PropertyKind.Number, 2, c => new AnimatedValue(new Vector4(read(c), 0f, 0f)), (c, v) => write(c, v.Numbers.AsVector2())));

    public static void Add<T>(string name, Func<T, Color> read, Action<T, Color> write)
        where T : Component =>
        Add(name, new AnimatedProperty<T>(PropertyKind.Number, 4, c => new AnimatedValue(read(c)), (c, v) => write(c, (Color)v.Numbers)));

    /// <summary>
    /// True is stored as 1 and false as 0; on the way back 0.5 and above count as true, so 0.49
    /// switches off.
    /// </summary>
    public static void Add<T>(string name, Func<T, bool> read, Action<T, bool> write)
        where T : Component =>
        Add(name, new AnimatedProperty<T>(PropertyKind.Switch, 1, c => new AnimatedValue(read(c) ? 1f : 0f), (c, v) => write(c, v.IsOn)));

    public static void AddAsset<T, TAsset>(string name, Func<T, TAsset?> read, Action<T, TAsset?> write)
        where T : Component
        where TAsset : EngineObject => Add(name, new AnimatedAsset<T, TAsset>(read, write));

    /// <summary>All of one name take values of the same kind.</summary>
    internal static IReadOnlyList<AnimatedProperty> WithName(string name)
    {
        // The table goes first, so a name registered in full wins even if it starts with the
        // material prefix. The caller gets the list itself, which later registrations still
        // extend.
        if (s_properties.TryGetValue(name, out List<AnimatedProperty>? properties))
            return properties;
        // For example, "material._Tint" asks for the shader property "_Tint". The comparison is
        // case-sensitive, the result is a new array on each call, and an unknown name gives an
        // empty list instead of null.
        return name.StartsWith(MaterialPrefix, StringComparison.Ordinal) ? MaterialProperties(name[MaterialPrefix.Length..]) : [];
    }

    private static void Add(string name, AnimatedProperty property)
    {
        if (!s_properties.TryGetValue(name, out List<AnimatedProperty>? properties))
            s_properties.Add(name, properties = []);
        // Appending keeps earlier registrations ahead, so a component that reuses a built-in name
        // comes after the built-in ones.
        properties.Add(property);
    }

    /// <summary>
    /// Registers two names over one field. The alpha write reads the current color first and
    /// replaces only its A: (1, 0.5, 0, 1) with alpha 0.25 becomes (1, 0.5, 0, 0.25). Tracks for
    /// both names on one object therefore both set A, and the later write wins.
    /// </summary>
    private static void AddColor<T>(Func<T, Color> read, Action<T, Color> write)
        where T : Component
    {
        Add("color", read, write);
        Add<T>("alpha", c => read(c).A, (c, alpha) => write(c, read(c).WithAlpha(alpha)));
    }

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Y);

    /// <summary>
    /// A renderer gets the value for itself alone. A graphic in a canvas has no values of its own, so it needs its own
    /// material.
    /// </summary>
    private static AnimatedProperty[] MaterialProperties(string name)
    {
        // Looked up once and captured by the delegates below, so reads and writes work with the
        // number instead of the text.
        int id = ShaderProperty.Id(name);
        // Reading a renderer prefers its own property block, then its material, then zeros if it
        // has neither. Writing creates the block on first use and leaves the material untouched.
        return
        [
            new AnimatedProperty<Renderer>(
                PropertyKind.Number,
                4,
                r => new AnimatedValue(r.PropertyBlock?.TryGet(id, out Vector4 value) == true ? value : r.Material?.GetVector(id) ?? default),
                (r, v) => (r.PropertyBlock ??= new PropertyBlock()).Set(id, v.Numbers)),
            new AnimatedProperty<UiGraphic>(
                PropertyKind.Number, 4, g => new AnimatedValue(g.Material.GetVector(id)), (g, v) => g.Material.Set(id, v.Numbers)),
        ];
    }
}
