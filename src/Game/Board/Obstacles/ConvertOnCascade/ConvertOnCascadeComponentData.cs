/*
 * Marks the items whose level ConvertOnCascadeComponentManager may change.
 */
namespace Tallbrook.Board.Model.Components;

public record struct ConvertOnCascadeComponentData : IComponentData;
