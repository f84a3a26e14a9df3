using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>Where and how the reward popup collects one kind of reward.</summary>
public record struct RewardContainer
{
    public IntObserver? Observer { get; set; }

    public TextConsumer? TextConsumer { get; set; }

    public IText? Text { get; set; }

    public IconAnimator IconAnimator { get; set; }

    public ParticleSystem? ReachTargetVfx { get; set; }

    public VibrationPreset? VibrationPreset { get; set; }

    /// <summary>Whether the counter's icon squashes when the reward lands; otherwise it pulses.</summary>
    public bool PlayStretchAnimation { get; set; }

    public RewardCollectAnimationType RewardCollectAnimation { get; set; }

    public bool PlayValueIncreaseAnimation { get; set; }

    /// <summary>Whether the reward shrinks to <see cref="ScaleDownTarget"/> instead of what the settings say.</summary>
    public bool OverrideScaleDownTarget { get; set; }

    public float ScaleDownTarget { get; set; }

    public float ScaleDownDelay { get; set; }

    public static RewardContainer For(RewardCounter counter, RewardCollectAnimationType animation) => new()
    {
        Observer = counter.Text?.Observer,
        TextConsumer = counter.Text?.Consumer,
        Text = counter.Text?.Consumer.Text,
        IconAnimator = counter.Animator,
        ReachTargetVfx = counter.Sparks,
        VibrationPreset = EngineHost.Current.Assets.Get<VibrationPreset>("rewards/vibration"),
        RewardCollectAnimation = animation,
        PlayValueIncreaseAnimation = counter.Text is not null,
        ScaleDownDelay = 0.2f,
    };
}

public enum RewardCollectAnimationType
{
    /// <summary>The reward bursts into many icons. Only for gold and tickets.</summary>
    BatchCollect = 0,
    MoveToIcon = 1,
}
