namespace Tallbrook.Board.Model.Components;

public record struct ItemSpawnData(ItemTemplateId TargetChain, int Count, int Lives, float YOffset, float XOffset) : IComponentData
{
    public int MaxLives { get; set; } = Lives;
}
