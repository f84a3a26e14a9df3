using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Platform;

/// <summary>A vibration with a course of its own, for devices that have one.</summary>
public sealed class HapticTimelineAsset : DataAsset
{
    private const float ShortestCooldownSeconds = 0.05f;

    [Designer(Min = 0)]
    private float m_cooldownSeconds = 0.1f;

    private double m_lastPlayedTime = -1;

    [Designer]
    public HapticTimeline Timeline { get; set; } = new();

    /// <summary>From one start to the next, whoever asks.</summary>
    public float CooldownSeconds => Math.Max(m_cooldownSeconds, ShortestCooldownSeconds);

    public bool CanPlay => EngineHost.Current.Clock.Time - m_lastPlayedTime > CooldownSeconds;

    public void MarkPlayed() => m_lastPlayedTime = EngineHost.Current.Clock.Time;
}
