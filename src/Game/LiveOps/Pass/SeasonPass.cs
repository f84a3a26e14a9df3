/*
 * Assembles the pass under one root: the manager, the pools, the screen with its bubble, the
 * tutorial, the popups and the button on the home screen. The pools are registered before the
 * screen, which rents its rows on its first Show.
 */
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Puts the pass on the home screen.</summary>
public static class SeasonPass
{
    public static void Add(Transform root, HomeLayout home)
    {
        CityPassManager.Add(root).SceneObject.AddComponent<CityPassFeedbackHandler>();
        root.AddPool(CityPassRewardItem.Template);
        root.AddPool(RewardCollectAnimator.Template);
        root.AddPool(CityPassProgressBar.KeyTemplate);
        root.AddKeptPool(CityPassRewardStepView.Template);
        // The screen is built first, as the argument, because the bubble is given its list.
        RewardPopupView.Add(root, CityPassView.Add(root).List);
        CityPassTutorial.Add(root);
        CityPassPremiumRewardSequencePlayer.Add(root, home.TopBar);
        EventInfoPopup.Add(
            root, "CityPassInfoPopup", "City Pass",
            ("ui/key", "Win levels to collect keys."),
            ("ui/lock", "Keys unlock the steps of the pass."),
            ("ui/chest_violet", "Claim the rewards of every step."));
        CityPassEventEndPopup.Add(root);
        CityPassBankRewardAnimation.Add(root);
        SequenceMember.Add(root, CityPassButton.Add(home.RightColumn));
    }
}
