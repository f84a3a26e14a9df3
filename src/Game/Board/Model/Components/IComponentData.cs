namespace Tallbrook.Board.Model.Components;

/// <summary>Marks what items can have of their own besides <see cref="ItemData"/>, at most one record of each type.</summary>
public interface IComponentData;
