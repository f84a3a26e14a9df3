/*
 * Runs the screen between a finished attack and the next step. Show plays the result, waits for a
 * tap if something was won, fills the pot and then opens the choice, unless a tutorial leaves by
 * itself or an attack meter is in use. The buttons hide the screen and hand over to
 * AttackAnimationManager, which loads the next town or goes home. The panel is locked when Show
 * starts and unlocked when it has slid in. HideAsync destroys the rows and entries that the next
 * showing builds anew.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Tells how a hit went and what the pot holds, and lets the player attack again or go home. It grants nothing.</summary>
public sealed partial class NextOpponentsView : Component, IEventHandler<AttackSessionCompleteAnimationCompletedEvent>
{
    private readonly List<OpponentViewSimple> m_opponents = [];
    private readonly List<RewardEntry> m_rewardEntries = [];

    [Designer]
    private string m_successAttackText = "Successful!";

    [Designer]
    private string m_failedAttackText = "Blocked!";

    [Designer]
    private string m_noAttackCountWarningText = "No bombs left!";

    /// <summary>
    /// Stays true while the screen fades out, since HideAsync clears it only after the fade.
    /// </summary>
    public bool IsVisible { get; private set; }

    /// <summary>The pot in the order in which it is shown: the common kinds, what was just won, the rest.</summary>
    public static List<Reward> SortRewards(List<Reward> rewards)
    {
        Dictionary<RewardType, Reward> pot = AttackDataManager.Get().GetCurrentAttackSessionRewards(clone: false);
        // Duplicates fall away at their later place, and kinds that the pot lacks are dropped.
        // With Ticket, Y, X and Gold in the pot and X just won, the result is Gold, Ticket, X, Y.
        // Amounts come from the pot, not from the argument.
        RewardType[] order = [RewardType.Gold, RewardType.Ticket, RewardType.LivesUnlimited, .. rewards.Select(reward => reward.Type), .. pot.Keys];
        return [.. order.Distinct().Where(pot.ContainsKey).Select(type => pot[type])];
    }

    /// <summary>Done when the player has seen the result and the choice begins to slide in. With an attack meter there is no choice.</summary>
    public async Promise Show(List<Reward> lastAttackRewards, RewardCategoryType rewardCategory, string opponentId, bool isFailedAttack)
    {
        IsVisible = true;
        UpdateButtonVisuals();
        SetButtonsInteractable(false);
        bool isTaught = IMetaTutorials.IsAnyActive;
        // Read before the first await, so a tutorial that ends while the result plays doesn't
        // change the way out.
        bool exitsAlone = isTaught && IMetaTutorials.Current!.IsAutoExit;
        bool failsForSure = opponentId == AttackDataManager.CertainFailOpponentId;
        // A tutorial's failed attack is presented as a success, except against the opponent who is
        // certain to fail, where the failure shows in any case.
        using (new InputBlockScope())
            await PlayRewardAnimation(lastAttackRewards, rewardCategory, (isFailedAttack && !isTaught) || failsForSure);
        // The panel never slides in here, so its buttons stay locked. The completed event hides
        // the screen later.
        if (AttackDataManager.AttackProgressModeEnabled)
            return;
        if (exitsAlone)
            ExitAndClaimAsync().Forget();
        else
            OpenChoice();
    }

    /// <summary>
    /// Searches the revenge rows only; the random row is not among them, so its id gives null.
    /// </summary>
    [PublicAPI]
    public OpponentViewSimple? GetOpponentView(string opponentId) => m_opponents.Find(row => row.OpponentId == opponentId);

    public void SetButtonsInteractable(bool isInteractable) => m_buttons.IsInteractable = isInteractable;

    public void UpdateButtonVisuals()
    {
        m_attackButton.SceneObject.SetActive(AttackManager.CanAttack());
        m_spentAttackButton.SceneObject.SetActive(!AttackManager.CanAttack());
    }

    public void OnAttackButtonClicked()
    {
        // Returns before the lock below, so the player can still choose Claim after the warning.
        if (!AttackManager.CanAttack())
        {
            DI.Resolve<WarningTextCanvas>().PlayAboveScreens(m_spentAttackButton.Transform.Position + Vector3.UnitY, m_noAttackCountWarningText);
            return;
        }

        SetButtonsInteractable(false);
        OnAttackButtonClickedAsync().Forget();
    }

    /// <summary>
    /// Doesn't check for attacks left or lock the panel; OnAttackButtonClicked does both first. The
    /// hiding isn't awaited, so it runs while the loading screen comes up.
    /// </summary>
    public Promise OnAttackButtonClickedAsync()
    {
        HideAsync().Forget();
        return DI.Resolve<AttackAnimationManager>().LoadAttackScene();
    }

    public void OnExitAndClaimButtonClicked() => ExitAndClaimAsync().Forget();

    public Promise ExitAndClaimAsync()
    {
        // Keeps a second click from starting another trip home during the fade.
        SetButtonsInteractable(false);
        HideAsync().Forget();
        return DI.Resolve<AttackAnimationManager>().UnloadAttackScene();
    }

    public async Promise HideAsync()
    {
        m_rewardAnimation.AnimateOut();
        m_contentAnimation.AnimateOut();
        m_bgAnimation.AnimateOut();
        // Only the background's fade is awaited; when it ends the object goes off, whatever the
        // two slides are doing.
        await m_bgAnimation.CurrentTween;
        SceneObject.SetActive(false);
        IsVisible = false;
        m_opponents.ForEach(row => row.SceneObject.Destroy());
        m_opponents.Clear();
        m_rewardEntries.ForEach(entry => entry.SceneObject.Destroy());
        m_rewardEntries.Clear();
    }

    /// <summary>Lets a tutorial go on once the choice has come in.</summary>
    public async Promise TryContinueTutorialAsync()
    {
        // Needs AnimateIn to have been called before, or there is no incoming slide to wait for.
        await m_contentAnimation.CurrentTween;
        IMetaTutorials.Current?.CanSequenceContinue = true;
    }

    public void OnEventReceived(ref AttackSessionCompleteAnimationCompletedEvent evt)
    {
        // After Claim the screen is usually gone by the time the pot has been paid, and there is
        // nothing left to hide.
        if (IsVisible)
            HideAsync().Forget();
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        this.Listen<AttackSessionCompleteAnimationCompletedEvent>();
        m_contentAnimation.OnInStarted.Add(OnContentAnimationInStarted);
        m_contentAnimation.OnInCompleted.Add(() => SetButtonsInteractable(true));
        SceneObject.SetActive(false);
    }

    private static void OnContentAnimationInStarted() => AttackFeedbackManager.Get().FadeInMusic(0f);

    private async Promise PlayRewardAnimation(List<Reward> rewards, RewardCategoryType category, bool isFailedAttack)
    {
        SceneObject.SetActive(true);
        AttackUIManager overlay = AttackUIManager.Get();
        await overlay.EnableView(showUsername: !isFailedAttack);
        // A failure gets no stamp and no user name on the overlay.
        if (!isFailedAttack)
            await overlay.PlayStampAnimation(isSuccess: true);
        m_bgAnimation.AnimateIn();
        await overlay.DisableView();
        // With nothing won there is no result to show and no tap to wait for; the pot comes next.
        if (rewards.Count > 0)
            await PlayRewardShowAnimation(rewards, category, isFailedAttack);
        if (!AttackDataManager.AttackProgressModeEnabled)
            SetRewardVisuals(SortRewards(rewards));
    }

    private async Promise PlayRewardShowAnimation(List<Reward> rewards, RewardCategoryType category, bool isFailedAttack)
    {
        bool hasMeter = AttackDataManager.AttackProgressModeEnabled;
        // Failures and chests are never multiplied. At a selected multiplier of 3, a plain win of
        // 10 shows 30 with the badge x3, a chest's 10 stays 10 without a badge.
        int multiplier = isFailedAttack || category == RewardCategoryType.Chest ? 1 : AttackManager.Instance.SelectedMultiplier;
        List<RewardEntry> prizes = rewards.ConvertAll(reward => AddPrize(reward, multiplier));
        m_multiplierObject.SetActive(!hasMeter && multiplier >= 2);
        m_multiplierText.Text = $"x{multiplier}";
        m_attackInfoText.Text = isFailedAttack ? m_failedAttackText : m_successAttackText;
        m_rewardAnimationGroup.SceneObject.SetActive(true);
        // Puts the group back to its start, since the last showing left it fully in.
        m_rewardAnimationGroup.SetOut();
        m_rewardAnimationGroup.AnimateIn();
        Kit.Play("rewards/appear");
        await m_rewardAnimationGroup.WaitAsync();
        await Promise.NextFrame();
        await UtilityFunctions.WaitForTap();
        if (hasMeter)
        {
            // The loading screen must cover everything before the background goes, or the town
            // would show through. Without a meter the background stays up for the choice.
            await AttackLoadingScreen.Instance.ShowAsync(hidePiggy: true);
            m_bgAnimation.AnimateOut();
        }

        m_rewardAnimationGroup.SceneObject.SetActive(false);
        prizes.ForEach(prize => prize.SceneObject.Destroy());
    }

    private void OpenChoice()
    {
        foreach (OpponentData opponent in AttackDataManager.Get().GetAttackableOpponents().Values)
        {
            m_opponents.Add(OpponentViewSimple.Add<OpponentViewSimple>(m_list.Content, "Revenge"));
            m_opponents[^1].SetOpponentData(opponent);
        }

        m_list.JumpTo(0f);
        m_quietDay.SetActive(m_opponents.Count == 0);
        // This row outlives each showing and hears no selection changes while disabled, so it may
        // be out of date.
        m_randomOpponentView.RefreshVisuals();
        m_rewardAnimation.AnimateIn();
        m_contentAnimation.AnimateIn();
        TryContinueTutorialAsync().Forget();
    }
}
