using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Ui;

/// <summary>A sprite in a canvas, or a plain rectangle without one.</summary>
public class UiImage : UiGraphic, ILayoutElement
{
    /// <summary>Canvas units that one world unit of a sprite takes at its native size: a pixel of an ordinary drawing.</summary>
    public const float UnitsPerWorldUnit = 128f;

    public UiImage()
        : base(SpriteRenderer.DefaultMaterial)
    {
    }

    public override QuadMesh Mesh { get; } = new();

    public Sprite? Sprite
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            MarkStale();
            MarkLayoutStale();
        }
    }

    public ImageKind Kind
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            MarkStale();
        }
    }

    /// <summary>The visible share of a filled image, from 0 to 1.</summary>
    public float FillAmount
    {
        get;
        set
        {
            value = Math.Clamp(value, 0f, 1f);
            if (field == value)
                return;
            field = value;
            MarkStale();
        }
    } = 1f;

    /// <summary>The size at which the sprite was drawn.</summary>
    public Vector2 NativeSize => Sprite is null ? Vector2.Zero : Sprite.Size * UnitsPerWorldUnit;

    protected override Texture? Texture => Sprite is null ? Texture.White : Sprite.Texture;

    public void SetNativeSize() => RectTransform.SetSize(NativeSize);

    float ILayoutElement.GetMinSize(LayoutAxis axis) => 0f;

    float ILayoutElement.GetPreferredSize(LayoutAxis axis) => NativeSize[(int)axis];

    protected override void BuildMesh()
    {
        Mesh.Clear();
        switch (Kind)
        {
            case ImageKind.Simple:
            // The sprite may have changed to one without borders, which needn't own its whole rectangle in the texture.
            case ImageKind.Sliced when Sprite is null || Sprite.Border == default:
                AddPart(Vector2.Zero, Vector2.One);
                break;
            case ImageKind.Sliced or ImageKind.SlicedHollow:
                AddSlices();
                break;
            case ImageKind.FilledHorizontally:
                AddPart(Vector2.Zero, new Vector2(FillAmount, 1f));
                break;
            case ImageKind.FilledVertically:
                AddPart(Vector2.Zero, new Vector2(1f, FillAmount));
                break;
            case ImageKind.FilledRadially:
                AddSectors();
                break;
        }
    }

    /// <summary>Adds what can be seen of the stretched picture between two points, given as shares of the whole.</summary>
    private void AddPart(Vector2 min, Vector2 max)
    {
        Rect visible = Sprite?.VisiblePart ?? new Rect(Vector2.Zero, Vector2.One);
        (min, max) = (Vector2.Max(min, visible.Min), Vector2.Min(max, visible.Max));
        if (min.X < max.X && min.Y < max.Y)
            Mesh.Add(Part(RectTransform.Rect), Part(GetUv()), Color);

        Rect Part(in Rect whole) => new(whole.Min + (min * whole.Size), (max - min) * whole.Size);
    }

    private void AddSlices()
    {
        Rect rect = RectTransform.Rect;
        Rect uv = GetUv();
        Vector4 border = Sprite?.Border ?? default;
        Vector2 pixels = Sprite?.PixelRect.Size ?? Vector2.One;
        float unitsPerPixel = UnitsPerWorldUnit / (Sprite?.PixelsPerUnit ?? UnitsPerWorldUnit);
        ReadOnlySpan<float> x = Cut(border.X, border.Z, 0, stackalloc float[10]);
        ReadOnlySpan<float> y = Cut(border.Y, border.W, 1, stackalloc float[10]);
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                Rect place = Rect.FromCorners(new Vector2(x[column], y[row]), new Vector2(x[column + 1], y[row + 1]));
                (int u, int v) = (4 + (2 * column), 4 + (2 * row));
                bool isLeftOut = Kind == ImageKind.SlicedHollow && row == 1 && column == 1;
                if (place.Width > 0f && place.Height > 0f && !isLeftOut)
                    Mesh.Add(place, Rect.FromCorners(new Vector2(x[u], y[v]), new Vector2(x[u + 1], y[v + 1])), Color);
            }
        }

        // Four places of the cuts in the rect, then the ends of the three parts in the texture. Borders that don't fit shrink together. A middle
        // that doesn't fit is cut: squeezed, it would come from a smaller copy of the texture and blur over the edges.
        ReadOnlySpan<float> Cut(float low, float high, int axis, Span<float> cuts)
        {
            float size = rect.Size[axis];
            float scale = Math.Min(unitsPerPixel, size / Math.Max(low + high, float.Epsilon));
            cuts[0] = rect.Min[axis];
            cuts[1] = cuts[0] + (low * scale);
            cuts[3] = rect.Max[axis];
            cuts[2] = cuts[3] - (high * scale);
            float middle = pixels[axis] - low - high;
            float cut = Math.Max(middle - ((cuts[2] - cuts[1]) / scale), 0f) / 2f;
            float uvPerPixel = uv.Size[axis] / pixels[axis];
            cuts[4] = uv.Min[axis];
            cuts[5] = cuts[4] + (low * uvPerPixel);
            cuts[6] = cuts[5] + (cut * uvPerPixel);
            cuts[9] = uv.Max[axis];
            cuts[8] = cuts[9] - (high * uvPerPixel);
            cuts[7] = cuts[8] - (cut * uvPerPixel);
            return cuts;
        }
    }

    private void AddSectors()
    {
        Rect rect = RectTransform.Rect;
        Rect uv = GetUv();

        // From the middle of the top edge over the four corners and back, as shares of a turn.
        ReadOnlySpan<float> turns = [0f, 1 / 8f, 3 / 8f, 5 / 8f, 7 / 8f, 1f];
        for (int i = 0; i < turns.Length - 1 && turns[i] < FillAmount; i++)
        {
            Span<Vertex> quad = Mesh.Add();
            quad[0] = Corner(new Vector2(0.5f));
            quad[1] = Corner(Edge(turns[i]));
            quad[2] = quad[3] = Corner(Edge(Math.Min(turns[i + 1], FillAmount)));
        }

        Vertex Corner(Vector2 share) =>
            new(new Vector3(rect.Min + (share * rect.Size), 0f), Color, uv.Min + (share * uv.Size));

        static Vector2 Edge(float turn)
        {
            (float x, float y) = MathF.SinCos(turn * MathF.Tau);
            return new Vector2(0.5f) + (new Vector2(x, y) / (2f * Math.Max(Math.Abs(x), Math.Abs(y))));
        }
    }

    private Rect GetUv() => Sprite?.UvRect ?? new Rect(0f, 0f, 1f, 1f);
}
