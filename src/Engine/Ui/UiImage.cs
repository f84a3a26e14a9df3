using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Ui;

/// <summary>A sprite in a canvas, or a plain rectangle without one.</summary>
public class UiImage : UiGraphic, ILayoutElement
{
    /// <summary>Canvas units that one world unit of a sprite takes at its native size: a pixel of an ordinary drawing.</summary>
    public const float UnitsPerWorldUnit = 128f;

    /// <summary>Height or width of the strips that are left of a sliced picture's middle where it doesn't fit.</summary>
    private const float StripPixels = 3f;

    private const int MostStrips = 8;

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
        ReadOnlySpan<Slice> columns = Cut(border.X, border.Z, 0, stackalloc Slice[MostStrips + 2]);
        ReadOnlySpan<Slice> rows = Cut(border.Y, border.W, 1, stackalloc Slice[MostStrips + 2]);
        for (int row = 0; row < rows.Length; row++)
        {
            for (int column = 0; column < columns.Length; column++)
            {
                (Slice x, Slice y) = (columns[column], rows[row]);
                Rect place = Rect.FromCorners(new Vector2(x.Min, y.Min), new Vector2(x.Max, y.Max));
                bool isInside = row > 0 && row < rows.Length - 1 && column > 0 && column < columns.Length - 1;
                if (place.Width > 0f && place.Height > 0f && !(isInside && Kind == ImageKind.SlicedHollow))
                    Mesh.Add(place, Rect.FromCorners(new Vector2(x.UvMin, y.UvMin), new Vector2(x.UvMax, y.UvMax)), Color);
            }
        }

        // Borders that don't fit shrink together. A middle between them that doesn't fit is cut: squeezed, it would come from a smaller copy of
        // the texture and blur over the edges. Many thin cuts leave no visible step in a gradient.
        ReadOnlySpan<Slice> Cut(float low, float high, int axis, Span<Slice> slices)
        {
            float size = rect.Size[axis];
            float scale = Math.Min(unitsPerPixel, size / Math.Max(low + high, float.Epsilon));
            float uvPerPixel = uv.Size[axis] / pixels[axis];
            (float min, float max) = (rect.Min[axis] + (low * scale), rect.Max[axis] - (high * scale));
            (float uvMin, float uvMax) = (uv.Min[axis] + (low * uvPerPixel), uv.Max[axis] - (high * uvPerPixel));
            float room = (max - min) / scale;
            float excess = pixels[axis] - low - high - room;
            // Without borders, the edges are part of the middle.
            bool isCut = excess > 0f && low + high > 0f;
            int strips = isCut ? Math.Clamp((int)(room / StripPixels), 1, MostStrips) : 1;
            float halfGap = isCut ? excess * uvPerPixel / strips / 2f : 0f;
            slices[0] = new Slice(rect.Min[axis], min, uv.Min[axis], uvMin);
            for (int i = 0; i < strips; i++)
            {
                (float from, float to) = ((float)i / strips, (i + 1f) / strips);
                slices[i + 1] = new Slice(
                    float.Lerp(min, max, from), float.Lerp(min, max, to),
                    float.Lerp(uvMin, uvMax, from) + halfGap, float.Lerp(uvMin, uvMax, to) - halfGap);
            }

            slices[strips + 1] = new Slice(max, rect.Max[axis], uvMax, uv.Max[axis]);
            return slices[..(strips + 2)];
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

    /// <summary>A column or row of a sliced picture: where it lies in the rectangle and in the texture.</summary>
    private readonly record struct Slice(float Min, float Max, float UvMin, float UvMax);
}
