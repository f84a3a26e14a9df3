/*
 * Turns town events into analytics events. Most handlers send a record at once, but an outgoing
 * attack is collected in one shared record: AttackStartedEvent adds the revenge flags,
 * BuildingAttackedEvent the target and result, and other callers add reward groups and chest
 * details. SendOutgoingAttackAnalytics sends that record and clears it for the next attack. The
 * end of an attack session is reported separately, with the streak and the rewards.
 */
using System.Diagnostics.CodeAnalysis;
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;

namespace Tallbrook.Meta;

/// <summary>Reports what happens in the town. The record of an attack is filled step by step, and sent at its end.</summary>
public sealed class AttackAnalyticsManager : Component,
    IEventHandler<AttackReceivedEvent>, IEventHandler<DefenseRewardClaimedEvent>, IEventHandler<BuildingRepairedEvent>, IEventHandler<BuildingUpgradedEvent>,
    IEventHandler<AttackStartedEvent>, IEventHandler<BuildingAttackedEvent>, IEventHandler<AttackSessionCompletedEvent>
{
    /// <summary>
    /// Null between attacks; the property below creates the record on first use.
    /// </summary>
    private OutgoingAttackAnalyticsEvent? m_activeOutgoingAttackAnalyticsEvent;

    /// <summary>
    /// Creating it on demand lets whichever step comes first start the record. Reading it after the
    /// send begins a new one, so late details would land in the next attack.
    /// </summary>
    public OutgoingAttackAnalyticsEvent ActiveOutgoingAttackAnalyticsEvent
    {
        get => m_activeOutgoingAttackAnalyticsEvent ??= new OutgoingAttackAnalyticsEvent();
        set => m_activeOutgoingAttackAnalyticsEvent = value;
    }

    /// <summary>
    /// Read anew for each record, so it is the count at the moment when that record is filled.
    /// </summary>
    private static int Bombs => UserInventory.Default.AttackCount;

    public static AttackAnalyticsManager Get() => DI.Resolve<AttackAnalyticsManager>();

    public static bool TryGet([NotNullWhen(true)] out AttackAnalyticsManager? manager) => DI.TryResolve(out manager);

    /// <summary>F for a ruin, E for a plot, S for a shield, G, M or C for what the card pays, and U for anything else.</summary>
    public static char GetRewardType(Building building, IAttackCard? card)
    {
        // The state of the building goes before its card, and a ruin before a plot: a demolished
        // building of level 0 is F.
        if (building.IsDemolished || building.Level == 0)
            return building.IsDemolished ? 'F' : 'E';
        // A missing card is an expected case and isn't logged, unlike an unknown category at the
        // end.
        if (card is null)
            return 'U';
        // Checked before the category, so a shield card is S whatever its category would be.
        if (card.IsShield)
            return 'S';
        switch (card.GetRewardCategoryType())
        {
            case RewardCategoryType.Gold:
                return 'G';
            case RewardCategoryType.Money:
                return 'M';
            case RewardCategoryType.Chest:
                return 'C';
            default:
                Log.Error($"Reward type is not handled: {card.GetRewardCategoryType()}");
                return 'U';
        }
    }

    /// <summary>
    /// A chest counts as 1, while gold and money use the first assigned reward. G and M are
    /// returned only for a card that isn't null, which is why card! holds.
    /// </summary>
    public static int GetRewardAmount(Building building, IAttackCard? card) => GetRewardType(building, card) switch
    {
        'C' => 1,
        'G' or 'M' => card!.GetAssignedRewards()[0].Amount,
        _ => 0,
    };

    public void SendAttackMenuOpenedAnalytics() => Send(new AttackMenuOpenAnalyticsEvent { user_bombs = Bombs });

    public void SetOutgoingAttackRewardGroups(IEnumerable<Building> buildings, IEnumerable<IAttackCard> animatedAttackButtons)
    {
        OutgoingAttackAnalyticsEvent attack = ActiveOutgoingAttackAnalyticsEvent;
        // Starts from empty, so a second call replaces the letters and doesn't append to them.
        attack.reward_groups = "";
        // Letter and amount share the position in display order. A ruin, a gold card of 500 and a
        // shield give "FGS" with the amounts 0, 500 and 0.
        foreach ((int index, Building building) in buildings.OrderBy(building => building.Details.Order).Index())
        {
            // A building without a card gives null here, which becomes U unless it is a ruin or a
            // plot.
            IAttackCard? card = animatedAttackButtons.FirstOrDefault(candidate => candidate.Building == building);
            attack.reward_groups += GetRewardType(building, card);
            attack.SetRewardAmount(index, GetRewardAmount(building, card));
        }
    }

    /// <summary>
    /// Fills the target and the result, and leaves the revenge flags and reward groups as they are.
    /// A failed attack gets reward type 0 and amount 0, and its card isn't read.
    /// </summary>
    public void InitializeOutgoingAttackAnalytics(in BuildingAttackedEvent evt)
    {
        OutgoingAttackAnalyticsEvent attack = ActiveOutgoingAttackAnalyticsEvent;
        attack.defender_user_name = evt.OpponentData.UserName;
        attack.defender_shield_count = evt.OpponentData.ShieldCount;
        attack.has_shield = evt.OpponentData.ShieldCount > 0;
        attack.success = evt.WasAttackSuccess;
        attack.meta_name = attack.meta_id = evt.Building.Details.City;
        attack.attacked_building_name = attack.attacked_building_id = evt.Building.Details.Name;
        attack.selected_multiplier = evt.Multiplier;
        attack.attack_streak_length = AttackManager.Instance.SuccessfulAttacks;
        // Overwrites earlier chest details, so SetChestDetails has to be called after this.
        attack.reward_chest_details = NorbelAnalytics.NULL_STR;
        attack.user_bombs = Bombs;
        (attack.reward_type, attack.reward_amount) = evt.WasAttackSuccess ? DescribeReward(evt.AttackButton) : (0, 0);
    }

    /// <summary>
    /// Writes the reward types in lower case with a dash between them. The invariant form keeps the
    /// names the same in every system language.
    /// </summary>
    public void SetChestDetails(List<Reward> rewards) =>
        ActiveOutgoingAttackAnalyticsEvent.reward_chest_details = string.Join('-', rewards.Select(reward => reward.Type.ToString().ToLowerInvariant()));

    public void SendOutgoingAttackAnalytics()
    {
        // The record is sent as far as it has been filled. Clearing it afterwards keeps its values
        // out of the next attack.
        Send(ActiveOutgoingAttackAnalyticsEvent);
        m_activeOutgoingAttackAnalyticsEvent = null;
    }

    public void OnEventReceived(ref AttackReceivedEvent evt)
    {
        IncomingAttackAnalyticsEvent attack = new()
        {
            success = evt.AttackResult == AttackResult.Success,
            shield_count = evt.ShieldCountBeforeAttack,
            attacker_user_name = evt.UserName,
            money_stolen = evt.StolenMoney,
        };
        // An attack may come without a building. The city, name and repair cost then keep their
        // defaults, and the record is still sent.
        if (evt.Building is { } building)
        {
            attack.meta_name = attack.meta_id = building.Details.City;
            attack.attacked_building_name = attack.attacked_building_id = building.Details.Name;
            // The price depends on the level, so it is taken for the level that the building has
            // now.
            attack.fix_cost = building.Details.GetRepairPrice(building.Level);
        }

        Send(attack);
    }

    public void OnEventReceived(ref DefenseRewardClaimedEvent evt) => Send(new DefenceRewardClaimedAnalyticsEvent());

    public void OnEventReceived(ref BuildingRepairedEvent evt) => Send(new BuildingRepairedAnalyticsEvent(evt.Building));

    public void OnEventReceived(ref BuildingUpgradedEvent evt) => Send(new BuildingUpgradedAnalyticsEvent(evt.Building));

    public void OnEventReceived(ref AttackStartedEvent evt)
    {
        // Goes into the same shared record that BuildingAttackedEvent completes later.
        ActiveOutgoingAttackAnalyticsEvent.revenge_available = evt.IsRevengeAvailable;
        ActiveOutgoingAttackAnalyticsEvent.revenge_selected = evt.IsRevengeSelected;
    }

    public void OnEventReceived(ref BuildingAttackedEvent evt) => InitializeOutgoingAttackAnalytics(evt);

    public void OnEventReceived(ref AttackSessionCompletedEvent evt)
    {
        // Uses a record of its own and leaves the outgoing attack untouched.
        AttackExitAnalyticsEvent exit = new() { attack_streak_length = evt.AttackStreakLength, user_bombs = Bombs };
        foreach (Reward reward in evt.Rewards)
            exit.AddReward(reward.Type, reward.Amount);
        Send(exit);
    }

    protected override void OnCreated()
    {
        // Makes this instance the one that Get and TryGet find.
        DI.Bind(this);
        // Low priority lets the other listeners go first, so the streak and the bomb count are
        // read after they have handled the attack.
        this.Listen<BuildingAttackedEvent>(Priority.Low);
        this.Listen<AttackReceivedEvent>();
        this.Listen<DefenseRewardClaimedEvent>();
        this.Listen<BuildingRepairedEvent>();
        this.Listen<BuildingUpgradedEvent>();
        this.Listen<AttackStartedEvent>();
        this.Listen<AttackSessionCompletedEvent>();
    }

    private static void Send(AnalyticsEvent evt) => NorbelAnalytics.SendEvent(evt, save: true);

    /// <summary>
    /// Gives the number code for a successful attack: 1 for money, 2 for gold, 3 for a chest. A
    /// gold card of 500 becomes (2, 500), and a chest is (3, 1). An unknown category is logged and
    /// gives (0, 0), the same pair as a failed attack.
    /// </summary>
    private static (int Type, int Amount) DescribeReward(IAttackCard card)
    {
        switch (card.GetRewardCategoryType())
        {
            case RewardCategoryType.Money:
                return (1, card.GetAssignedRewards()[0].Amount);
            case RewardCategoryType.Gold:
                return (2, card.GetAssignedRewards()[0].Amount);
            case RewardCategoryType.Chest:
                return (3, 1);
            default:
                Log.Error($"Reward category type is not handled: {card.GetRewardCategoryType()}");
                return (0, 0);
        }
    }
}
