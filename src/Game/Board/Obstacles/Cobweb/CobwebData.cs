namespace Tallbrook.Board.Model.Components;

public record struct CobwebData : IComponentData;
