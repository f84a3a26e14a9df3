using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>What the player feels of the work on a building, and of a shield that holds.</summary>
public interface IBuildingFeedback
{
    void PlayShieldFeedback();

    void PlayUpgradeFeedback();

    void PlayRepairFeedback();
}

/// <summary>Receives the clip events of workers and shields.</summary>
public sealed class AnimationCallbackListener : Component
{
    public bool IsUpgrade { get; set; }

    private static IBuildingFeedback? Feedback => DI.TryResolve<IBuildingFeedback>(out IBuildingFeedback? feedback) ? feedback : null;

    [DesignerCallable]
    public void PlayShieldFeedback() => Feedback?.PlayShieldFeedback();

    /// <summary>A hammer strikes.</summary>
    [DesignerCallable]
    public void PlayUpgradeOrRepairFeedback()
    {
        Kit.Play("town/hammer");
        if (IsUpgrade)
            Feedback?.PlayUpgradeFeedback();
        else
            Feedback?.PlayRepairFeedback();
    }
}
