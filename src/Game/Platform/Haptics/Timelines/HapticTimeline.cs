using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>The course of a vibration.</summary>
public sealed class HapticTimeline
{
    [Designer]
    private HapticTimelineRender? m_render;

    /// <summary>Factor on all times and durations.</summary>
    [Designer]
    public float TimeScale { get; set; } = 1f;

    [Designer]
    public List<HapticEvent> Events { get; set; } = [];

    [Designer]
    public bool UseCurve { get; set; }

    /// <summary>Factor on the intensity over the seconds of the timeline.</summary>
    [Designer]
    public Curve IntensityCurve { get; set; } = Curve.Constant(1f);

    /// <summary>Added to the sharpness over the seconds of the timeline.</summary>
    [Designer]
    public Curve SharpnessCurve { get; set; } = Curve.Constant(0f);

    [Designer]
    public HapticRenderSettings RenderSettings { get; set; } = new();

    /// <summary>Made at the first use and kept, whatever changes afterwards.</summary>
    public HapticTimelineRender Render
    {
        get
        {
            if (m_render is not { IsValid: true })
                Bake();
            return m_render;
        }
    }

    /// <exception cref="InvalidOperationException">A timeline inside this one has no events.</exception>
    [MemberNotNull(nameof(m_render))]
    public void Bake() => m_render = new HapticTimelineRender(this);
}
