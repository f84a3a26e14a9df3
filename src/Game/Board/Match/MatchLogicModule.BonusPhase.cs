using Tallbrook.Board.Events;
using Tallbrook.Board.Model;

namespace Tallbrook.Board.Match;

/// <content>
/// After a win with moves left the board goes on by itself: whatever special piece a match creates fires when the board has
/// come to rest, until there is nothing left to fire.
/// </content>
public sealed partial class MatchLogicModule
{
    /// <summary>The special pieces that wait for the board to rest.</summary>
    private readonly List<Item> m_itemsToSelfDestroy = [];

    private bool m_isBonusPhase;
    private bool m_hasFiredCreatedItems;
    private bool m_levelEndRewardsTriggered;

    /// <summary>The result covers the board, so that nothing may be matched any more.</summary>
    private bool m_isLevelSuccessPopupShown;

    public void OnEventReceived(ref LevelSuccessWithMovesLeftEvent evt) => m_isBonusPhase = true;

    public void OnEventReceived(ref LevelEndRewardsTriggered evt) => m_levelEndRewardsTriggered = true;

    public void OnEventReceived(ref LevelSuccessPopupShown evt) => m_isLevelSuccessPopupShown = true;

    public void OnEventReceived(ref BoardStabilizedEvent evt)
    {
        if (!m_isBonusPhase || m_isLevelSuccessPopupShown)
            return;
        // Others may have set them off.
        m_itemsToSelfDestroy.RemoveAll(static item => !item.IsValid);
        if (m_itemsToSelfDestroy.Count > 0)
        {
            FireCreatedItems();
            return;
        }

        GameSession session = Session;
        if (m_levelEndRewardsTriggered)
            session.EventManager.SendEvent(new RemainingMovesCascadeEnded());
        if (m_hasFiredCreatedItems && session.IsCurrent)
            session.EventManager.SendEvent(new RemainingMovesCascadeEnded());
    }

    private void PrepareBonusPhase()
    {
        m_itemsToSelfDestroy.Clear();
        m_isBonusPhase = false;
        m_hasFiredCreatedItems = false;
        m_levelEndRewardsTriggered = false;
        m_isLevelSuccessPopupShown = false;
    }

    private void FireCreatedItems()
    {
        m_hasFiredCreatedItems = true;
        GameSession session = Session;
        for (int i = 0; i < m_itemsToSelfDestroy.Count; i++)
        {
            Item item = m_itemsToSelfDestroy[i];
            if (!item.IsValid)
                continue;
            InteractItemCommand command = new(item, isInternal: true, intValue: null, delayed: false, fromIndex: -1, useMove: false);
            session.EventManager.SendToItemBroadcast(ref command, item, sendToSlot: true);
        }

        m_itemsToSelfDestroy.Clear();
    }
}
