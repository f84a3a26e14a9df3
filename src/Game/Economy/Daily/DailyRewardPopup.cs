/*
 * Shows the days as tiles and leads a claim from the click to the grant. The click only notes the
 * tile and starts the animations; Grant, run when the rising copy is done or when the player
 * closes the popup earlier, hands the tile's Claim to MainRewardController. The manager decides
 * what is due and must have wrapped its index before the popup opens, as its ShowPopup does. Once
 * the popup has left, the completed event lets the home sequence go on, whether or not anything
 * was claimed.
 */
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>A tile for each day; today's is uncovered and can be claimed.</summary>
public sealed class DailyRewardPopup : Popup
{
    private const float SecondsUntilExit = 0.75f;
    private const int TilesInRow = 3;

    private Button m_disabledClaimButton = null!;
    private Button m_enabledClaimButton = null!;
    private DailyRewardUIElement[] m_dailyRewardUIElements = [];
    private DailyRewardClaimAnimation m_dailyRewardClaimAnimation = null!;

    /// <summary>Whose reward is still rising from it.</summary>
    private DailyRewardUIElement? m_claimedTile;

    /// <summary>
    /// Moves on with the claim, and after the last day's claim it would lie past the tiles, so it
    /// is read only while a reward is due.
    /// </summary>
    private DailyRewardUIElement Today => m_dailyRewardUIElements[DailyRewardManager.Instance.CurrentRewardIndex];

    public static DailyRewardPopup Add(Transform parent, DailyRewardCollection collection)
    {
        const float Gap = 24f;
        PopupKit kit = PopupKit.Framed(parent, "DailyReward", "Daily Reward");
        List<DailyRewardUIElement> tiles = [];
        foreach (DailyRewardEntry[] days in collection.Rewards.Chunk(TilesInRow))
        {
            RectTransform row = kit.Body.AddRow(Gap);
            // The tiles and the gaps between them fill the row exactly: three get a third of the
            // width less 16 each, and one alone gets all of it.
            tiles.AddRange(days.Select(day => DailyRewardUIElement.Add(row, day, ((PopupKit.InnerWidth + Gap) / days.Length) - Gap)));
        }

        kit.Body.AddParagraph("The next one comes in 24 hours.");
        Button claim = kit.AddActionButton("Claim");
        Button claimed = kit.Body.AddButton("Claim");
        claimed.IsInteractable = false;
        DailyRewardClaimAnimation animation = DailyRewardClaimAnimation.Add(kit.Body);
        return kit.Finish<DailyRewardPopup>(p =>
        {
            p.m_enabledClaimButton = claim;
            p.m_disabledClaimButton = claimed;
            p.m_dailyRewardUIElements = [.. tiles];
            p.m_dailyRewardClaimAnimation = animation;
        });
    }

    public void Initialize(DailyRewardCollection collection)
    {
        foreach ((DailyRewardUIElement tile, DailyRewardEntry entry) in m_dailyRewardUIElements.Zip(collection.Rewards))
            tile.SetData(entry);
        ShowClaimButton();
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_claimedTile = null;
        ShowClaimButton();
        RefreshTiles();
    }

    protected override void OnEnterCompleted()
    {
        base.OnEnterCompleted();
        if (DailyRewardManager.Instance.CanGiveReward())
            Today.Reveal().OnCompleted(Today, static tile => tile.PlayParticle());
    }

    protected override void OnActionButtonClicked()
    {
        DailyRewardUIElement tile = Today;
        m_claimedTile = tile;
        // Stops a second click while the reward is still due, since it is granted only later;
        // ShowClaimButton lifts this at the next showing.
        m_enabledClaimButton.IsInteractable = false;
        Kit.Play("rewards/claim");
        tile.PlayAnimations();
        m_dailyRewardClaimAnimation.PlayAnimation(tile, () => OnClaimAnimationCompleted().Forget());
    }

    protected override void OnExitPopupButtonClicked()
    {
        Grant();
        base.OnExitPopupButtonClicked();
    }

    protected override void OnExitCompleted()
    {
        base.OnExitCompleted();
        RefreshTiles();
        // The flight is started but not awaited here; the manager waits for it if another step
        // follows.
        if (DI.Resolve<MainRewardController>() is { HasReward: true } counters)
            counters.PlayRewardAnimationsAsync().Forget();
        EventManager.Global.SendEvent(new DailyRewardCompletedEvent());
    }

    private async Promise OnClaimAnimationCompleted()
    {
        Grant();
        await Promise.Wait(SecondsUntilExit);
        // The player may have closed the popup during the wait.
        if (IsOpen)
            ExitPopup();
    }

    /// <summary>Coins and tickets fly to their counters once the popup has left.</summary>
    private void Grant()
    {
        if (m_claimedTile is { } tile)
            DI.Resolve<MainRewardController>().HoldBack(tile.Claim);
        // Cleared so that of the animation's end and the exit button, whichever comes second
        // grants nothing more.
        m_claimedTile = null;
    }

    private void ShowClaimButton()
    {
        bool isDue = DailyRewardManager.Instance.CanGiveReward();
        m_enabledClaimButton.IsInteractable = true;
        m_enabledClaimButton.SceneObject.SetActive(isDue);
        m_disabledClaimButton.SceneObject.SetActive(!isDue);
    }

    private void RefreshTiles() => Array.ForEach(m_dailyRewardUIElements, tile => tile.Refresh());
}
