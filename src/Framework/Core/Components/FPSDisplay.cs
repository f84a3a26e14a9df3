/*
 * Feeds each frame's delta time to a timer whose callback rewrites the text with the current rate.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;

namespace Tallbrook.Framework.Core;

/// <summary>Shows the frame rate.</summary>
public sealed class FPSDisplay : Component
{
    private const float PeriodSeconds = 0.5f;

    private readonly TimedAction m_timer;

    public FPSDisplay() => m_timer = new TimedAction(PushFPS, PeriodSeconds, PeriodSeconds);

    public IText Text { get; set; } = null!;

    protected override void OnUpdate() => m_timer.Update(EngineHost.Current.Clock.DeltaTime);

    /// <summary>
    /// The cast drops the fraction: a smoothed frame time of 0.0168 seconds gives 59.5 and shows
    /// 59.
    /// </summary>
    private void PushFPS() => Text.Text = $"FPS: {(int)(1f / EngineHost.Current.Clock.SmoothDeltaTime)}";
}
