using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Render;

public static class RenderingUtility
{
    /// <summary>Lets the frames follow the display again: at its own rate below 120 a second, and at half of it from there on.</summary>
    public static void NoVSync() => EngineHost.Current.Clock.TargetFrameRate = 0;

    /// <inheritdoc cref="NoVSync"/>
    public static void Android() => NoVSync();

    /// <inheritdoc cref="NoVSync"/>
    /// <param name="maxFrameRate">The display decides all the same.</param>
    public static void UpdateTargetFrameRate(int maxFrameRate = 0) => NoVSync();

    /// <summary>Has the driver prepare all shaders, one a frame, so that no effect makes the game wait when it is first seen.</summary>
    public static async Promise WarmUpShaders()
    {
        foreach (Shader shader in Shaders.All)
        {
            await Promise.NextFrame();
            EngineHost.Current.Display.WarmUp(shader);
        }
    }
}
