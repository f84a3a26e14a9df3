using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.Model;

/// <summary>Items that turn into each other, one level after the other: a colour, or an obstacle with its lives.</summary>
public sealed class ItemChain : DataAsset
{
    private ChainMergeReward[]? m_orderedOverrideRewards;

    /// <summary>The chain's id. Levels name chains by it.</summary>
    [Designer]
    public int Guid { get; set; }

    [Designer]
    public string BasicName { get; set; } = "na";

    [Designer]
    public string AnalyticsName { get; set; } = "na";

    /// <summary>Stands for the chain where analytics write a whole board as text.</summary>
    [Designer]
    public string AnalyticsHashChar { get; set; } = "x";

    [Designer]
    public bool AnalyticsHashUseLevel { get; set; }

    [Designer]
    public bool SendCreationEvents { get; set; }

    [Designer]
    public bool SendMergeEvents { get; set; }

    [Designer]
    public bool SendInteractionEvents { get; set; }

    [Designer]
    public bool SendObstacleLeftEvents { get; set; }

    [Designer]
    public BoardFlagsOld FlagsOld { get; set; }

    [Designer]
    public ExtendedBoardFlags Flags { get; set; }

    [Designer]
    public float ScorePerMergeMultiplier { get; set; } = 1f;

    [Designer]
    public float ScorePerMergeIncreaseRateMultiplier { get; set; } = 1f;

    [Designer]
    public Color Color { get; set; } = new(0f, 0f, 0f);

    [Designer]
    public ChainMergeReward[] OverrideRewards { get; set; } = [];

    /// <summary>Whether the chain is a copy that one level made for itself.</summary>
    public bool IsOverriden { get; set; }

    /// <summary>The rewards of the longest chains first.</summary>
    [PublicAPI]
    public IReadOnlyList<ChainMergeReward> OrderedOverrideRewards =>
        m_orderedOverrideRewards ??= [.. OverrideRewards.OrderByDescending(reward => reward.AfterChainDepth)];
}
