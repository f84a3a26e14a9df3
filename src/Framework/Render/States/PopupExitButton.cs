using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Render;

/// <summary>Says which button leaves a popup.</summary>
public sealed class PopupExitButton : Component
{
    public Popup Popup { get; set; } = null!;

    public Button Button { get; set; } = null!;
}
