using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Text;

/// <summary>
/// Text that sorts with the sprites. It is set in the rect of its object, or around the origin of an object without one.
/// </summary>
public sealed class WorldText : Renderer, IText
{
    /// <summary>What every new text draws with.</summary>
    public static readonly Material DefaultMaterial = new(Shaders.Text);

    private Rect m_builtArea;
    private bool m_isStale = true;

    public WorldText()
    {
        Layout = new TextLayout(() => m_isStale = true);
        Material = DefaultMaterial;
    }

    public TextLayout Layout { get; }

    public Color Color
    {
        get;
        set
        {
            m_isStale |= field != value;
            field = value;
        }
    } = Color.White;

    public bool IsStale => m_isStale || m_builtArea != Area;

    /// <summary>Wider than the lines by a font size on every side, which leaves room for outlines and effects.</summary>
    public override Bounds LocalBounds
    {
        get
        {
            BuildIfStale();
            Vector3 margin = new(Layout.BuiltFontSize, Layout.BuiltFontSize, 0f);
            return new Bounds(new Vector3(Layout.Bounds.Min, 0f) - margin, new Vector3(Layout.Bounds.Max, 0f) + margin);
        }
    }

    private Rect Area => (Transform as RectTransform)?.Rect ?? default;

    public void Rebuild()
    {
        m_isStale = false;
        m_builtArea = Area;
        Layout.Build(m_builtArea, Color);
        IText.RaiseRebuilt(this);
    }

    protected internal override void Paint(Painter painter, int materialIndex)
    {
        BuildIfStale();
        if (Layout.Font is { } font)
            Layout.Paint(painter, new PaintState(Materials[materialIndex], Transform.LocalToWorld, Color.White, font.Texture, PropertyBlock));
    }

    private void BuildIfStale()
    {
        if (IsStale)
            Rebuild();
    }
}
