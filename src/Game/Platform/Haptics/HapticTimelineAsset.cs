using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>A vibration with a course of its own, for devices that have one.</summary>
public sealed class HapticTimelineAsset : DataAsset
{
    private const float ShortestCooldownSeconds = 0.05f;

    [Designer(Min = 0)]
    private float m_cooldownSeconds = 0.1f;

    [Designer]
    public HapticTimeline Timeline { get; set; } = new();

    /// <summary>From one start to the next, whoever asks.</summary>
    public float CooldownSeconds => Math.Max(m_cooldownSeconds, ShortestCooldownSeconds);
}
