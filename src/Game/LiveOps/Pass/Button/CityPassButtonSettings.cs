using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.LiveOps;

/// <summary>How points arrive on the button of the pass.</summary>
[Designer]
public sealed class CityPassButtonSettings : DataAsset
{
    public float FillDuration { get; set; } = 0.3f;

    public JTEase FillEase { get; set; } = JTEase.OutQuad;

    /// <summary>How much of the ring shows for an empty step.</summary>
    public float MinFillAmount { get; set; } = 0.1f;

    /// <summary>How much of it shows for a full one.</summary>
    public float MaxFillAmount { get; set; } = 0.1f;

    /// <summary>Of the pulse for a completed step.</summary>
    public Vector3 ScaleTarget { get; set; } = new(0.9f);

    public float ScaleDuration { get; set; } = 0.1f;

    public JTEase ScaleEase { get; set; } = JTEase.OutQuad;

    public VibrationPreset? StepCompleteVibrationPreset { get; set; }

    public VibrationPreset? RewardVibrationPreset { get; set; }

    public Sprite? RewardIconSprite { get; set; }

    /// <summary>Least and most x, then least and most y, in world units.</summary>
    public Vector4 RandomSpawnArea { get; set; } = new(-1f, 1f, -1f, 1f);

    public Vector3 AnimEndTargetOffset { get; set; }

    public float DelayBetweenAnim { get; set; } = 0.125f;

    public float AnimEndDelay { get; set; } = 0.1f;

    /// <summary>Gives the show of doubled points a head start.</summary>
    public float IconAnimStartDelay { get; set; } = 0.2f;
}
