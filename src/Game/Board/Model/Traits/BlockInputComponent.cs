namespace Tallbrook.Board.Model.Components;

/// <summary>The item takes no input while anybody blocks it.</summary>
public record struct BlockInputComponent(int BlockerCount) : IComponentData;
