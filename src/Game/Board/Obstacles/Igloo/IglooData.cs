/*
 * Stores a RangeParameters value as component data that an item can carry.
 */
namespace Tallbrook.Board.Model.Components;

public record struct IglooData(RangeParameters Range) : IComponentData;
