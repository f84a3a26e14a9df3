using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

/// <summary>Gives the image on its object the shape of each new sprite: a wide one the full width, any other the full height.</summary>
public sealed class ImageAspectRatioSizeSetter : Component
{
    private UiImage m_image = null!;
    private Sprite? m_oldSprite;

    public int MaxWidth { get; set; } = 700;

    public int MaxHeight { get; set; } = 800;

    protected override void OnCreated()
    {
        m_image = SceneObject.GetComponent<UiImage>()!;
        m_oldSprite = m_image.Sprite;
    }

    protected override void OnLateUpdate()
    {
        if (m_image.Sprite == m_oldSprite)
            return;
        m_oldSprite = m_image.Sprite;
        if (m_oldSprite?.PixelRect.Size is not { } size)
            return;
        float aspect = size.X / size.Y;
        m_image.RectTransform.SizeDelta = MathF.Round(size.Y) < MathF.Round(size.X)
            ? new Vector2(MaxWidth, MathF.Round(MaxWidth / aspect))
            : new Vector2(MathF.Round(aspect * MaxHeight), MaxHeight);
    }
}
