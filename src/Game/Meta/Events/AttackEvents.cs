using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The player picked a multiplier.</summary>
public struct AttackMultiplierButtonClickedEvent(int multiplier) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Multiplier { get; } = multiplier;
}

/// <summary>Asks for the place of a multiplier among those on offer.</summary>
public struct AttackMultiplierIndexRequest(int selectedMultiplier) : IEvent
{
    public bool IsConsumed { get; set; }

    public int SelectedMultiplier { get; } = selectedMultiplier;

    public int Index { get; set; }
}

/// <summary>Somebody hit a building of the player, or his shield; then there is no building.</summary>
public struct AttackReceivedEvent(Building? building, AttackResult attackResult, int shieldCountBeforeAttack, string userName, int stolenMoney) : IEvent
{
    public bool IsConsumed { get; set; }

    public Building? Building { get; } = building;

    public AttackResult AttackResult { get; } = attackResult;

    public int ShieldCountBeforeAttack { get; } = shieldCountBeforeAttack;

    public string UserName { get; } = userName;

    public int StolenMoney { get; } = stolenMoney;
}

/// <summary>The player sets out to attack; no opponent is chosen yet.</summary>
public struct AttackSequenceStartEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>All cards lie on the opponent's town.</summary>
public struct AttackStartedEvent(int multiplier, bool isRevengeAvailable, bool isRevengeSelected) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Multiplier { get; } = multiplier;

    public bool IsRevengeAvailable { get; } = isRevengeAvailable;

    public bool IsRevengeSelected { get; } = isRevengeSelected;
}

/// <summary>The player chose a building to hit.</summary>
public struct BuildingAttackedEvent(Building building, IAttackCard attackButton, bool wasAttackSuccess, OpponentData opponentData, int multiplier) : IEvent
{
    public bool IsConsumed { get; set; }

    public Building Building { get; } = building;

    public IAttackCard AttackButton { get; } = attackButton;

    public bool WasAttackSuccess { get; } = wasAttackSuccess;

    public OpponentData OpponentData { get; } = opponentData;

    public int Multiplier { get; } = multiplier;

    /// <summary>The state of each of the opponent's buildings under its name.</summary>
    public Dictionary<string, string>? CityData { get; set; }

    /// <summary>What the hit wins, or the consolation for a shield, which comes multiplied already.</summary>
    public RewardData? Loot { get; init; }
}

/// <summary>The bomb has met the building, or else the shield.</summary>
public struct BuildingDemolishEvent(bool isSuccess) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsSuccess { get; } = isSuccess;
}

/// <summary>The attacks are over, and their pot is about to be shown.</summary>
public struct AttackSessionCompletedEvent(int attackStreakLength, List<Reward> rewards) : IEvent
{
    public bool IsConsumed { get; set; }

    public int AttackStreakLength { get; } = attackStreakLength;

    public List<Reward> Rewards { get; } = rewards;
}

/// <summary>The pot has been paid.</summary>
public struct AttackSessionCompleteAnimationCompletedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The player took the reward for a shield that held.</summary>
public struct DefenseRewardClaimedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The player chose whom to attack next.</summary>
public struct OpponentSelectionChangedEvent(string opponentId) : IEvent
{
    public bool IsConsumed { get; set; }

    public string OpponentId { get; } = opponentId;
}

/// <summary>The player has left the opponent's town.</summary>
public struct AfterAttackAreaUnloadedEvent(int successCount) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>The attacks that succeeded.</summary>
    public int SuccessCount { get; } = successCount;
}

/// <summary>The opponent's town has gone.</summary>
[PublicAPI]
public struct AttackAreaUnloadedEvent(bool hasShield) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool HasShield { get; } = hasShield;
}

/// <summary>Asks whether won levels fill the attack meter.</summary>
public struct AttackProgressABStateRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsProgressEnabled { get; set; }
}

/// <summary>Asks how full the attack meter is, with the level that was just won.</summary>
public struct AttackProgressAnimationRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public int ProgressUnclamped { get; set; }

    public int ProgressClamped { get; set; }

    public int MaxProgress { get; set; }
}

/// <summary>The player hit a building.</summary>
public struct BuildingAttackedNoReferenceEvent(bool hasShield) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool HasShield { get; } = hasShield;
}
