/*
 * Marks an item as a box's root and keeps the box's index.
 */
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

public record struct LollipopData(int OriginIndex) : IComponentData;
