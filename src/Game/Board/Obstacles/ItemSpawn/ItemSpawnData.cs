/*
 * Keeps one spawner's load and lives; MaxLives stays put when hits lower Lives.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

public record struct ItemSpawnData(ItemTemplateId TargetChain, int Count, int Lives, float YOffset, float XOffset) : IComponentData
{
    public int MaxLives { get; set; } = Lives;
}
