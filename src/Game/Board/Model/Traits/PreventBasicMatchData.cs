/*
 * Names the item that is kept out of matches; PreventBasicMatch sets it to the default Item at
 * first.
 */
namespace Tallbrook.Board.Model.Components;

public record struct PreventBasicMatchData(Item PreventedItem) : IComponentData;
