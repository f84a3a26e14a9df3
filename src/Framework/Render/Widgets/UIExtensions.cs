using System.Numerics;
using Tallbrook.Engine.Loop;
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

    /// <summary>Whether the pointer would meet the interface there and not the game.</summary>
    /// <param name="screenPos">In pixels of the view.</param>
    public static bool IsOverUIObject(Vector2 screenPos) => EngineHost.Current.Ui.Find(screenPos) is not null;
}
