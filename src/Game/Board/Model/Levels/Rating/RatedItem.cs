namespace Tallbrook.Board.Model.Levels;

/// <summary>What the rating of a level needs to know of an item template.</summary>
/// <param name="Score">For destroying this one level of it.</param>
public sealed record RatedItem(ChainId Chain, string ChainName, int Level, BoardFlags Flags, float Score, int GoalCount)
{
    /// <summary>The chain for whose goal the item counts: most often its own.</summary>
    public ChainId GoalChain { get; init; } = Chain;

    /// <summary>If the item belongs to one level only, the chain that it was derived from.</summary>
    public ChainId? OverriddenChain { get; init; }

    public (int Lives, int Count, ItemTemplateId Target)? Spawner { get; init; }

    /// <summary>If it isn't the item's level.</summary>
    public int? HitCount { get; init; }

    public bool IsCactus { get; init; }

    public bool IsLollipopSquare { get; init; }

    public bool IsMushroomThrower { get; init; }

    public bool LeavesAtBottom { get; init; }

    public bool IsColor => (Flags & BoardFlags.LinkItem) != 0;

    public bool IsPotentialGoal => (Flags & BoardFlags.PotentialGoal) != 0;
}
