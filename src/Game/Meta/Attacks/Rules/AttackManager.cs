using Tallbrook.Board.Events;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Simulates other players' attacks on the town, adds attacks and shields to won levels, and follows the player's own run of attacks.</summary>
public sealed partial class AttackManager : SingletonBehaviour<AttackManager>,
    IEventHandler<AttackMultiplierButtonClickedEvent>, IEventHandler<BuildingAttackedEvent>, IEventHandler<SessionInitializedEvent>,
    IEventHandler<LevelSuccessRewardCollectEvent>
{
    public const int FirstLevel = 6;

    private const int ProgressModeMultiplier = 3;
    private const float TheftChance = 0.33f;
    private const int LeastStolenPercent = 5;
    private const int MostStolenPercent = 19;
    private const float FollowUpChance = 0.3f;

    public static City[] Cities => AreaCatalog.Default.Cities;

    /// <summary>The areas that an opponent's town can look like.</summary>
    public static City[] AttackableCities => AreaCatalog.Default.AttackableCities;

    public static bool IsUnlocked => Inventory.MaxReachedLevelValue >= FirstLevel;

    /// <summary>Nobody attacks a player whom no tutorial can tell what has happened.</summary>
    public static bool CanBeAttacked => IMetaTutorials.Current?.HasPassedTutorialLevel(MetaTutorialType.Attack) ?? false;

    /// <summary>How many attacks the next hit costs, and how many times it pays.</summary>
    public int SelectedMultiplier { get; private set; }

    /// <summary>Since the player left his town.</summary>
    public int SuccessfulAttacks { get; private set; }

    private static UserInventory Inventory => UserInventory.Default;

    public static City GetRandomAttackableCity() => AttackableCities[RandomCache.Next(0, AttackableCities.Length)];

    public static City? GetCity(string cityName) => AreaCatalog.Default.GetCity(cityName);

    public static bool CanAttack() => AttackDataManager.AttackProgressModeEnabled
        ? AttackDataManager.AttackProgressUnclamped >= AttackDataManager.MaxAttackProgress
        : Inventory.AttackCount != 0;

    /// <summary>Sets out for the chosen opponent, or tells the player that he has no attack left.</summary>
    public static bool TryEnterAttackMode()
    {
        if (!CanAttack())
        {
            UIStatesDbConstants.NoAttacks?.Enter();
            return false;
        }

        EventManager.Global.SendEvent(new AttackSequenceStartEvent());
        AttackFeedbackManager.Get().EnableAttackMusic();
        DI.Resolve<AttackAnimationManager>().LoadAttackScene().Forget();
        return true;
    }

    /// <summary>Somebody may attack the player.</summary>
    /// <param name="canTrySecondary">An attacker who meets a shield may try again.</param>
    public static void TryAttack(bool canTrySecondary, float attackChanceMultiplier)
    {
        AttackDataManager data = AttackDataManager.Get();
        if (!CanBeAttacked || !data.EvaluateAttack(out bool certainSuccess, attackChanceMultiplier))
            return;
        (OpponentData attacker, AttackResult result) = Strike(certainSuccess, success => data.Create(noShield: false, success, isForPlayer: false));
        if (canTrySecondary)
            TryExecuteCertainAttack(attacker, result);
    }

    /// <summary>As long as shields hold, the same attacker may come again.</summary>
    public static void TryExecuteCertainAttack(OpponentData data, AttackResult prevAttackResult)
    {
        while (prevAttackResult == AttackResult.Defended && RandomCache.NextBool(FollowUpChance))
        {
            (_, prevAttackResult) = Strike(certainSuccess: false, success =>
                data with { Id = AttackDataManager.Get().GenerateId(), IsAttackSuccess = success });
        }
    }

    /// <summary>The attacker may steal tickets.</summary>
    public static void OnSuccessFullAttackReceived(ref OpponentData opponentData)
    {
        if (!RandomCache.NextBool(TheftChance))
            return;
        long share = (long)Inventory.Ticket * RandomCache.Next(LeastStolenPercent, MostStolenPercent + 1) / 100;
        opponentData.StolenMoney = (int)Math.Ceiling(share / 5d) * 5;
        Inventory.Ticket -= opponentData.StolenMoney;
    }

    public static void SendIncomingAttackAnalyticsEvent(
        Building? building, AttackResult attackResult, int shieldCountBeforeAttack, string userName, int stolenMoney) =>
        EventManager.Global.SendEvent(new AttackReceivedEvent(building, attackResult, shieldCountBeforeAttack, userName, stolenMoney));

    public static void AddRandomOpponentToRevengeList()
    {
        AttackDataManager data = AttackDataManager.Get();
        data.SaveReceivedAttackData(data.Create(noShield: false, attackSuccess: true, isForPlayer: false));
    }

    /// <summary>Razes every area and ends the program.</summary>
    public static void ResetAllProgress()
    {
        foreach (BuildingDetails building in Cities.SelectMany(city => city.Buildings))
            new ConfigDataSource(building).ResetAllProgress();
        Cities[0].SetCurrent();
        EngineHost.Current.Platform.Quit();
    }

    public void SetMultiplier(int multiplier) => SelectedMultiplier = AttackDataManager.AttackProgressModeEnabled ? ProgressModeMultiplier : multiplier;

    public void ResetAttackMultiplier() => SetMultiplier(1);

    public void OnAttackSessionRewardsCollected()
    {
        SuccessfulAttacks = 0;
        ResetAttackMultiplier();
    }

    public void OnEventReceived(ref AttackMultiplierButtonClickedEvent evt) => SelectedMultiplier = evt.Multiplier;

    public void OnEventReceived(ref BuildingAttackedEvent evt) => SuccessfulAttacks += evt.WasAttackSuccess ? 1 : 0;

    public void OnEventReceived(ref SessionInitializedEvent evt) => TryAttack(canTrySecondary: true, attackChanceMultiplier: 1f);

    public void OnEventReceived(ref LevelSuccessRewardCollectEvent evt)
    {
        if (!IsUnlocked)
            return;
        // Also with a full counter: the home screen makes it a coin then.
        if (!AttackDataManager.AttackProgressModeEnabled)
            evt.Rewards.Add(new LevelRewardV2(LevelRewardType.Attack, 1));
        if (Inventory.ShieldCount < Inventory.ShieldCountVariable.Max)
            evt.Rewards.Add(new LevelRewardV2(LevelRewardType.Shield, 1));
    }

    protected override void OnCreated()
    {
        if (!SetupInstance(persistOnLoad: false))
            return;
        DI.Bind(this);
        this.Listen<AttackMultiplierButtonClickedEvent>(Priority.Critical);
        this.Listen<BuildingAttackedEvent>();
        this.Listen<SessionInitializedEvent>();
        this.Listen<LevelSuccessRewardCollectEvent>(Priority.High);
        ResetAttackMultiplier();
        if (!AttackDataManager.AttackProgressModeEnabled && Inventory.AttackCount > Inventory.AttackCountVariable.Max)
            Inventory.AttackCount = Inventory.AttackCountVariable.Max;
    }

    /// <param name="createAttacker">Is told whether a building fell; not asked if there was nothing to hit.</param>
    private static (OpponentData Attacker, AttackResult Result) Strike(bool certainSuccess, Func<bool, OpponentData> createAttacker)
    {
        bool success = DI.Resolve<BuildingManager>().TryDemolishBuilding(
            certainSuccess, out Building? building, out AttackResult result, out int shieldsBefore);
        if (result == AttackResult.NoBuilding)
            return (default, result);
        OpponentData attacker = createAttacker(success);
        if (success)
            OnSuccessFullAttackReceived(ref attacker);
        AttackDataManager.Get().SaveReceivedAttackData(attacker);
        SendIncomingAttackAnalyticsEvent(building, result, shieldsBefore, attacker.UserName, attacker.StolenMoney);
        return (attacker, result);
    }
}
