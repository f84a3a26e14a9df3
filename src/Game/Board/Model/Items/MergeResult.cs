using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Model;

/// <summary>What an item was made from. It stays with what the item turns into.</summary>
public record struct MergeResult(int InputId, int Chain, int StartLevel, int EndLevel, int SrcSlot, Item PreviousReward) : IComponentData;
