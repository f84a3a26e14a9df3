using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Decides at its creation whether a camera clears the view.</summary>
public sealed class CameraClearModeInitializer : Component
{
    public Camera? Camera { get; set; }

    /// <inheritdoc cref="Camera.Background"/>
    public Color? Background { get; set; }

    protected override void OnCreated() => Camera?.Background = Background;
}
