namespace Tallbrook.Board.Model.Components;

public record struct LivesData(int Lives) : IComponentData;
