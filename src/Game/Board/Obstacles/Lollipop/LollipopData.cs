namespace Tallbrook.Board.Model.Components;

public record struct LollipopData(int OriginIndex) : IComponentData;
