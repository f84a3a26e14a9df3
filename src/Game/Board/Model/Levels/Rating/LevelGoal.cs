using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model.Levels;

/// <summary>A goal as designers state it.</summary>
[Designer]
public record struct LevelGoal(ChainId ChainId, ItemLevel Level, int Count)
{
    /// <summary>Old levels have it; nothing counts by it.</summary>
    public ItemTemplateId ItemTemplateId { get; set; }
}
