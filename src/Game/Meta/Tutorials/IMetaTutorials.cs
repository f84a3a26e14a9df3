using System.Diagnostics.CodeAnalysis;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta;

/// <summary>Saved by name.</summary>
public enum MetaTutorialType
{
    Upgrade,
    Repair,

    /// <summary>Teaches revenge.</summary>
    Attack,
    AttackMultiplier,
}

/// <summary>What the town's screens must know of its tutorials.</summary>
public interface IMetaTutorials
{
    static IMetaTutorials? Current => DI.TryResolve<IMetaTutorials>(out IMetaTutorials? tutorials) ? tutorials : null;

    static bool IsAnyActive => Current is { IsTutorialActive: true };

    bool IsTutorialActive { get; }

    /// <summary>A tutorial clears it, and waits for a screen to set it.</summary>
    bool CanSequenceContinue { get; set; }

    /// <summary>Keeps the foot of the attack screen away.</summary>
    bool BlockButtonAttackButton { get; }

    /// <summary>After a hit the player goes home without being asked.</summary>
    bool IsAutoExit { get; }

    bool HasPassedTutorialLevel(MetaTutorialType type);

    /// <summary>Whom the running tutorial lets the player attack.</summary>
    string GetTutorialOpponentId();

    bool TryGetTutorialData(string opponentId, [NotNullWhen(true)] out TutorialTargetData? data);

    /// <summary>The opponent's town couldn't be shown; a tutorial that waits for it ends.</summary>
    void OnAttackCalledOff();
}
