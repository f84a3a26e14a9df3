/*
 * Turns the clip events of animated objects into feedback, where IsUpgrade picks between the two
 * hammer effects and is set anew whenever a pooled worker is rented.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Receives the clip events of workers and shields.</summary>
public sealed class AnimationCallbackListener : Component
{
    public bool IsUpgrade { get; set; }

    /// <summary>
    /// Null while no manager is bound. The feedback is then skipped, but the hammer still sounds.
    /// </summary>
    private static AttackFeedbackManager? Feedback => DI.TryResolve<AttackFeedbackManager>(out AttackFeedbackManager? feedback) ? feedback : null;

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
