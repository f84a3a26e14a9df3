namespace Tallbrook.Board.Model.Components;

/// <summary>Items with such a component fire: when they are tapped, swapped or hit, or by themselves.</summary>
public interface IInteractionComponent
{
    /// <summary>Whether the item fires as soon as it has been created.</summary>
    bool InstantActivation { get; }
}
