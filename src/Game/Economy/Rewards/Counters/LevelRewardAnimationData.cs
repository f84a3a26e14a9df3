using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>A counter of the home screen, and how rewards of one kind fly into it.</summary>
public sealed class LevelRewardAnimationData : RewardFlight
{
    [Designer]
    public LevelRewardType Type { get; set; }

    /// <summary>The counter.</summary>
    [Designer]
    public IntVariable? DataVariable { get; set; }

    /// <summary>How much of the counter has been granted but not shown yet.</summary>
    [Designer]
    public IntVariable? RewardVariable { get; set; }

    [Designer]
    public bool RandomizeRotation { get; set; }

    /// <summary>In degrees to either side, like <see cref="RotationRange"/>.</summary>
    [Designer]
    public float SpawnRotationRange { get; set; }

    [Designer]
    public float PathCurveStrengthMin { get; set; }

    [Designer]
    public float PathCurveStrengthMax { get; set; }

    /// <summary>To which side the way bows.</summary>
    [Designer]
    public bool IsLeft { get; set; }

    [Designer]
    public bool LookAtTarget { get; set; }

    [Designer]
    public float RotationRange { get; set; }

    [Designer]
    public float RotationDuration { get; set; }

    [Designer]
    public EaseSelector RotationEase { get; set; }

    [Designer]
    public float RotationDelay { get; set; }

    /// <summary>Whether icons head for the <see cref="StartOffset"/> first.</summary>
    [Designer]
    public bool UseStartOffset { get; set; }

    [Designer]
    public Vector3 StartOffset { get; set; }

    /// <summary>Parent and goal of the icons. It must not pulse, or they would shake with it.</summary>
    public Transform EndTarget { get; set; } = null!;

    public IconAnimator Animator { get; set; } = null!;

    public IntObserver? Observer { get; set; }

    public TextConsumer? Consumer { get; set; }

    public IText? CountText => Consumer?.Text;

    public ParticleSystem? CollectVfx { get; set; }

    internal int Pending
    {
        get => RewardVariable?.Value ?? 0;
        set => RewardVariable?.Value = value;
    }

    internal int Count => DataVariable?.Value ?? 0;

    private int Shown => Math.Max(0, Count - Pending);

    /// <summary>A copy of the named data that flies into the counter.</summary>
    public static LevelRewardAnimationData For(string name, PoolTemplate icons, RewardCounter counter)
    {
        LevelRewardAnimationData data = (LevelRewardAnimationData)EngineHost.Current.Assets.Get<LevelRewardAnimationData>(name).Clone();
        data.PoolTemplate = icons;
        data.EndTarget = counter.Target;
        data.Animator = counter.Animator;
        data.CollectVfx = counter.Sparks;
        (data.Observer, data.Consumer) = (counter.Text?.Observer, counter.Text?.Consumer);
        return data;
    }

    /// <summary>Shows the counter without what is pending.</summary>
    public void PrepareForAnimation() => CountText?.SetText(Shown);

    /// <param name="noSpawn">Without icons to wait for it runs at once.</param>
    public void PlayCountIncrementAnimation(bool noSpawn) =>
        CounterText.Of(Observer, Consumer)?.RunUp(Shown, Count, LandingsDuration).SetDelay(noSpawn ? 0f : FirstLanding);

    public void AttachConsumer() => UtilityFunctions.AttachConsumer(Observer, Consumer);

    public void DetachConsumer() => UtilityFunctions.DetachConsumer(Observer, Consumer);
}
