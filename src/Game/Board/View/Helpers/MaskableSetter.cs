using JetBrains.Annotations;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Board.View;

/// <summary>Says once whether masks clip the UI on its object and below, and is gone then.</summary>
public sealed class MaskableSetter : Component
{
    [PublicAPI]
    public void SetMaskable(bool maskValue)
    {
        List<UiGraphic> graphics = [];
        SceneObject.GetComponentsInChildren(graphics);
        foreach (UiGraphic graphic in graphics)
            graphic.IsMasked = maskValue;
        Destroy();
    }
}
