using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Render;

/// <summary>Decides whether a camera clears the view, and once more when everything else in the scene has set itself up.</summary>
public sealed class CameraSettings : Component
{
    private const float SettleSeconds = 0.25f;

    public Camera Camera { get; set; } = null!;

    /// <inheritdoc cref="Camera.Background"/>
    public Color? Background { get; set; }

    protected override void OnStart() => ApplyAsync().Forget();

    private async Promise ApplyAsync()
    {
        Camera.Background = Background;
        await Promise.Wait(SettleSeconds);
        await Promise.WaitFrames(2);
        Camera.Background = Background;
    }
}
