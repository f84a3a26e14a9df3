/*
 * Shows and hides the town's news, keeps its rows in step with the active opponents, and pays for
 * attacks that a shield stopped. Show opens the screen, or with isReset only updates the list;
 * HideAsync takes it down and destroys the rows. OnClaimClicked pays first and animates
 * afterwards, so it can outlast both its row and the screen. Several claims may overlap: a shared
 * count decides when the gold counter comes and goes and when the list is updated.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The town's news: every attack on the player that is neither avenged nor paid for.</summary>
public sealed partial class ReceivedAttacksView : Component
{
    private const float HideSeconds = 0.15f;

    /// <summary>
    /// One row for each opponent, found by id; the random row is not among them.
    /// </summary>
    private readonly List<OpponentView> m_receivedAttacks = [];

    /// <summary>The rows whose coins are flying.</summary>
    private readonly List<OpponentView> m_views = [];

    /// <summary>
    /// The share of the coin animation that passes before the row starts to shrink.
    /// </summary>
    [Designer]
    private float m_entryScaleDownStartPercentage = 0.3f;

    [Designer]
    private float m_abGroup2ProgressStepWidth = 101f;

    /// <summary>
    /// Counts claims from the press to the end of their coins. Closing the view doesn't reset it;
    /// each claim takes itself off.
    /// </summary>
    private int m_activeRewardAnimationCount;

    public bool IsVisible { get; private set; }

    public static ReceivedAttacksView Get() => DI.Resolve<ReceivedAttacksView>();

    public int GetActiveRewardAnimationCount() => m_activeRewardAnimationCount;

    /// <summary>
    /// Null when that opponent has no row.
    /// </summary>
    public OpponentView? GetOpponentView(string opponentId) => m_receivedAttacks.Find(row => row.OpponentId == opponentId);

    /// <summary>During a tutorial it leads straight into an attack instead.</summary>
    /// <param name="isReset">It is up already, and only the list is brought up to date.</param>
    public void Show(bool isReset)
    {
        if (IMetaTutorials.IsAnyActive)
        {
            OnAttackButtonClicked();
            return;
        }

        RefreshVisuals();
        if (!AttackDataManager.TryGet(out AttackDataManager? data))
        {
            Log.Error("ReceivedAttacksView.Show: AttackDataManager is not registered");
            return;
        }

        // The player may just be pressing a row that stays.
        IReadOnlyDictionary<string, OpponentData> opponents = data.GetActiveOpponents();
        // Rows of opponents that remain are kept as they are. With rows for A and B and active
        // opponents B and C, A is removed, B stays untouched, and C is added below.
        RemoveRows(row => !opponents.ContainsKey(row.OpponentId));
        SceneObject.SetActive(true);
        foreach (OpponentData opponent in opponents.Values)
        {
            if (GetOpponentView(opponent.Id) is not null)
                continue;
            m_receivedAttacks.Add(OpponentView.AddNews(m_list.Content, "Revenge", tellsOfAttack: true));
            m_receivedAttacks[^1].SetOpponentData(opponent);
        }

        m_quietDay.SetActive(m_receivedAttacks.Count == 0);
        m_randomOpponentView.RefreshVisuals();
        IsVisible = true;
        // An update ends here: it must not scroll the list back, replay the opening or touch the
        // counters.
        if (isReset)
            return;
        m_list.JumpTo(0f);
        AttackAnimationManager.SetUIVisibility(false);
        SwapCounters(showGold: false);
        // Puts the panel into its hidden state first, so that the entrance plays from the start.
        m_panelAnimation.SetState(false);
        m_panelAnimation.AnimateIn();
        Kit.Play("ui/popup_open");
    }

    /// <param name="changeVisibility">The home screen's bars come back.</param>
    public async Promise HideAsync(bool isInstant, bool changeVisibility)
    {
        // A second close does nothing, and doesn't play the sound again.
        if (!IsVisible)
            return;
        if (changeVisibility)
            AttackAnimationManager.SetUIVisibility(true);
        // Cleared before the wait, so that a Show in the meantime can be told from this closing.
        IsVisible = false;
        m_panelAnimation.AnimateOut();
        Kit.Play("ui/popup_close");
        if (!isInstant)
            await Promise.Wait(HideSeconds);
        // Show was called during the wait, and its rows and screen must stay.
        if (IsVisible)
            return;
        // Destroys rows whose claim may still be running; OnClaimClicked checks for that.
        RemoveRows(static _ => true);
        SceneObject.SetActive(false);
    }

    public void RefreshVisuals()
    {
        bool hasMeter = AttackDataManager.AttackProgressModeEnabled;
        m_abGroup1Object.SetActive(!hasMeter);
        m_abGroup2Object.SetActive(hasMeter);
        // At the default step of 101, a progress of 3 gives a fill 303 wide.
        float width = hasMeter ? AttackDataManager.AttackProgressClamped * m_abGroup2ProgressStepWidth : 0f;
        m_abGroup2ProgressBar.SizeDelta = m_abGroup2ProgressBar.SizeDelta with { X = width };
    }

    /// <summary>Pays at once, and only once; the show may outlast the view.</summary>
    public async Promise OnClaimClicked(OpponentView row)
    {
        AttackDataManager data = AttackDataManager.Get();
        // Only an opponent who is still active is paid for.
        if (!data.GetActiveOpponents().ContainsKey(row.OpponentId))
            return;
        m_views.Add(row);
        // Only the first of overlapping claims swaps the counters; the gold counter is already
        // there for the others.
        if (++m_activeRewardAnimationCount == 1)
            SwapCounters(showGold: true);
        data.OnDefenseRewardClaimed(row.GetAssignedId());
        // Sent after the claim is recorded, because CityNewsButton recounts on this event.
        EventManager.Global.SendEvent(new DefenseRewardClaimedEvent());
        PlayTextAnimation(row.CoinTransform.Position, AttackDataManager.DefenseReward).Forget();

        RewardPlayer player = row.RewardPlayer;
        player.GetActiveRewardAnimationCount = GetActiveRewardAnimationCount;
        player.Flight = m_goldFlight;
        CounterText counter = m_gold.Text!;
        player.SetReferences(
            m_gold.Animator, counter.Observer, counter.Consumer, counter.Consumer.Text, m_gold.Sparks, Transform, m_rewardCollectTarget);
        player.PlayRewardAnimation(
            AttackDataManager.DefenseReward, row.CoinTransform, blockInputOnStart: false, unblockInputOnComplete: false, out float duration);
        // The two waits together make up the whole duration. With 0.3 and coins that take 2
        // seconds, the row shrinks after 0.6, and the rest runs for 1.4.
        await Promise.Wait(duration * m_entryScaleDownStartPercentage);
        // The row is gone if the view was closed meanwhile. The claim still runs on, so that the
        // count below comes out right.
        if (row.Exists())
            row.HideAnimated(() => EngineHost.Current.Ui.Layout.Rebuild(m_list.Content)).Forget();
        await Promise.Wait(duration * (1f - m_entryScaleDownStartPercentage));

        m_views.Remove(row);
        // Of two overlapping claims the first to end finds 1 left and stops here, so the list
        // isn't rebuilt under coins that still fly.
        if (--m_activeRewardAnimationCount > 0)
            return;
        SwapCounters(showGold: false);
        // Removes the rows that were shrunk but not destroyed, and brings up the quiet day if none
        // is left.
        if (IsVisible)
            Show(isReset: true);
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        SceneObject.SetActive(false);
    }

    private void Close()
    {
        // Rows with flying coins are told of the closing now, before HideAsync destroys them.
        m_views.ForEach(row => row.RewardPlayer.SetPageClosed());
        m_views.Clear();
        HideAsync(isInstant: false, changeVisibility: true).Forget();
    }

    private void OnAttackButtonClicked()
    {
        Close();
        AttackManager.TryEnterAttackMode();
    }

    private void OnInfoButtonClicked()
    {
        // Leaving for the popup is barred while coins fly or a tutorial runs.
        if (IMetaTutorials.IsAnyActive || m_activeRewardAnimationCount > 0)
            return;
        UIStatesDbConstants.AttackInfoPopup?.Enter();
        // The home screen's bars stay hidden, since the popup leads back to this view.
        HideAsync(isInstant: false, changeVisibility: false).Forget();
    }

    private void SwapCounters(bool showGold)
    {
        m_goldAnimation.Animate(showGold);
        m_shieldAnimation.Animate(!showGold);
    }

    private void RemoveRows(Predicate<OpponentView> isLeaving)
    {
        // Destroys before it removes; the other way round, the list would no longer hold the rows
        // to destroy.
        m_receivedAttacks.FindAll(isLeaving).ForEach(static row => row.SceneObject.Destroy());
        m_receivedAttacks.RemoveAll(isLeaving);
    }

    private async Promise PlayTextAnimation(Vector3 position, int amount)
    {
        UiText text = Transform.AddText($"+{amount}", TextLook.Title);
        // The text lies over the buttons and must not catch their presses.
        text.IsPointerTarget = false;
        text.Transform.LocalScale = Vector3.Zero;
        text.Transform.Position = position;
        await text.Transform.JTScale(Vector3.One, 0.3f);
        // Runs beside the move below: it waits 0.45, fades for 0.25 and so ends at 0.7, together
        // with the rise.
        text.JTAlpha(0f, 0.25f).SetDelay(0.45f);
        await text.Transform.JTMoveY(position.Y + 1.85f, 0.7f);
        text.SceneObject.Destroy();
    }
}
