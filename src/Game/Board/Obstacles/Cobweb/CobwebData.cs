/*
 * Marks the items from which CobwebComponentManager may take levels.
 */
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

public record struct CobwebData : IComponentData;
