using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Asks for a frame rate as long as it is enabled.</summary>
public sealed class FrameRateSetter : Component
{
    public int FrameRate { get; set; } = 120;

    protected override void OnUpdate() => EngineHost.Current.Clock.TargetFrameRate = FrameRate;
}
