using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>The item that so long a chain of merges creates.</summary>
[Designer]
public record struct ChainMergeReward(int AfterChainDepth, ItemTemplateId RewardId);
