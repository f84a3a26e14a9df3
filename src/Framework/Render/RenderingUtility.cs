using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Render;

public static class RenderingUtility
{
    /// <summary>Lets the frames follow the display again: at its own rate below 120 a second, and at half of it from there on.</summary>
    public static void UpdateTargetFrameRate() => EngineHost.Current.Clock.TargetFrameRate = 0;
}
