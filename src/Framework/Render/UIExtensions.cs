using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Render;

public static class UIExtensions
{
    /// <summary>Leaves the alpha alone if it would change by less than 0.005.</summary>
    public static UiGraphic SetAlpha(this UiGraphic graphic, float a)
    {
        if (SpriteExtensions.IsVisibleChange(graphic.Color.A, a))
            graphic.Color = graphic.Color.WithAlpha(a);
        return graphic;
    }
}
