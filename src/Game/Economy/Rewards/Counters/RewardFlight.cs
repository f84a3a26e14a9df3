using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Economy;

/// <summary>How a handful of icons appears and flies into a counter. Times are seconds.</summary>
[Designer]
public class RewardFlight : DataAsset
{
    /// <summary>Whether the icon has an animation whose speed is drawn between the two time scales.</summary>
    public bool IsSpine { get; set; }

    public float MinTimeScale { get; set; } = 1f;

    public float MaxTimeScale { get; set; } = 1f;

    public VibrationPreset? VibrationPreset { get; set; }

    public AudioClip? CollectAudio { get; set; }

    public float CollectAudioPlayDelay { get; set; }

    public AreaBox SpawnArea { get; set; }

    /// <summary>Of the first icon; each further one lies above.</summary>
    public int BaseSortingOrder { get; set; }

    public string BaseSortingLayer { get; set; } = "MainCanvas";

    public float SpawnInterval { get; set; }

    /// <summary>The same for every amount.</summary>
    public int SpawnCount { get; set; }

    public float ScaleUpDuration { get; set; }

    public EaseSelector ScaleUpEase { get; set; }

    public float ScaleTarget { get; set; } = 1f;

    public float ScaleDownDuration { get; set; }

    public EaseSelector ScaleDownEase { get; set; }

    public float ScaleDownTarget { get; set; } = 1f;

    public float MoveStartDelay { get; set; }

    public float MoveDuration { get; set; }

    public EaseSelector MoveEase { get; set; }

    internal PoolTemplate PoolTemplate { get; set; } = FlyingIcons.Coin;

    /// <summary>From the start until the counter begins to run.</summary>
    internal float FirstLanding => ScaleUpDuration + MoveStartDelay + MoveDuration;

    /// <summary>How long the counter runs.</summary>
    internal float LandingsDuration => SpawnInterval * SpawnCount;
}
