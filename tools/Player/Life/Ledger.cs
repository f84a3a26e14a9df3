using Tallbrook.Analytics;
using Tallbrook.Board.Analytics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;
using Tallbrook.Meta.Events;
using Tallbrook.Screens;
using Tallbrook.Ui.Events;

namespace Tallbrook.Player;

/// <summary>Checks the player's counters against what the game tells him: prices, results and the numbers on the screen.</summary>
/// <param name="report">Hears of each fault.</param>
internal sealed class Ledger(Action<string> report)
{
    /// <summary>What has left the counter and is accounted for by no purchase or theft; less than 0 if one has cost nothing.</summary>
    private int m_missingGold;

    /// <inheritdoc cref="m_missingGold"/>
    private int m_missingTickets;

    private int m_livesLostInLevel;
    private Holdings? m_beforeWin;
    private string? m_atQuit;

    private static UserInventory Inventory => UserInventory.Default;

    private static string Possessions => $"level {Inventory.MaxReachedLevelValue}, {Holdings.Now}";

    /// <summary>The counters on the screen that don't show what the player has.</summary>
    public static IEnumerable<string> FindStaleCounters() =>
        from observer in Screen.Find<IntObserver>()
        let label = observer.SceneObject.GetComponent<TextConsumer>()
        where label is not null && (observer.Variable == Inventory.GoldVariable || observer.Variable == Inventory.TicketVariable)
        where label.Text.Text != $"{label.Prefix}{observer.Variable!.Value}{label.Postfix}"
        select $"{observer.Variable!.Name} is {observer.Variable.Value} and shows as {label.Text.Text}.";

    /// <summary>Called at each start of the game, before its first frame.</summary>
    public void Open()
    {
        if (m_atQuit is not null && m_atQuit != Possessions)
            report($"The player left with {m_atQuit} and comes back to {Possessions}.");
        // A level may yet be won as the window closes.
        EngineHost.Current.Quitting += () => m_atQuit = GameSession.Current is null ? Possessions : null;

        OnLoss(Inventory.GoldVariable, (amount, _) => m_missingGold += amount);
        OnLoss(Inventory.TicketVariable, (amount, _) => m_missingTickets += amount);
        // Lives above the maximum, which the end of a pass leaves, lapse with the next refill; no level has cost them.
        OnLoss(Inventory.LivesVariable, (amount, left) =>
        {
            if (GameSession.Current is not null && left < Inventory.LivesVariable.Max)
                m_livesLostInLevel += amount;
        });
        NorbelAnalytics.OnBeforeSendEvent += NoteSpending;
        EngineHost.Current.Ended += () => NorbelAnalytics.OnBeforeSendEvent -= NoteSpending;

        EventManager bus = EventManager.Global;
        bus.On<BuildingUpgradedEvent>(e => m_missingTickets -= e.Building.Details.GetUpgradePrice(e.NextLevel - 1));
        bus.On<BuildingRepairedEvent>(e => m_missingTickets -= e.Building.RepairActivity.GetRepairPrice());
        bus.On<AttackReceivedEvent>(e => m_missingTickets -= e.StolenMoney);
        bus.On<SessionInitializedEvent>(e => BeginLevel(e.Session));
        bus.On<BeforeWellDoneHiddenEvent>(_ => CheckResult());
    }

    /// <summary>Called while the home screen rests.</summary>
    public void Balance()
    {
        if ((m_missingGold, m_missingTickets) != (0, 0))
            report($"{m_missingGold} gold and {m_missingTickets} tickets more were taken than things have cost.");
        (m_missingGold, m_missingTickets) = (0, 0);
        if (Holdings.Now.HasDebts || Inventory.Lives < 0)
            report($"The player has {Inventory.Lives} lives, {Holdings.Now}.");
    }

    /// <param name="lost">Hears how much has gone, and what is left.</param>
    private static void OnLoss(IntVariable counter, Action<int, int> lost)
    {
        int last = counter.Value;
        Config.AddListener<int>(counter.ConfigName, value =>
        {
            lost(Math.Max(last - value, 0), value);
            last = value;
        }, invokeImmediately: false);
    }

    private void NoteSpending(AnalyticsEvent record) => m_missingGold -= (record as SpendingAnalyticsEvent)?.coins_spent ?? 0;

    private void BeginLevel(GameSession session)
    {
        if (m_livesLostInLevel > 1)
            report($"A level has cost {m_livesLostInLevel} lives.");
        m_livesLostInLevel = 0;
        session.EventManager.On<LevelSuccessEvent>(_ => m_beforeWin = Holdings.Now);
    }

    private void CheckResult()
    {
        List<LevelRewardV2> shown = Screen.Find<WellDoneView>()[0].Rewards!;
        Check(RewardType.Gold, LevelRewardType.Gold);
        Check(RewardType.Ticket, LevelRewardType.Ticket);
        if (m_livesLostInLevel > 0)
            report("A won level has cost a life.");

        void Check(RewardType counter, LevelRewardType kind)
        {
            (int paid, int promised) = (Holdings.Now[counter] - m_beforeWin![counter], shown.Find(reward => reward.Type == kind).Count);
            if (paid != promised)
                report($"The result shows {promised} {kind} and has paid {paid}.");
        }
    }
}
