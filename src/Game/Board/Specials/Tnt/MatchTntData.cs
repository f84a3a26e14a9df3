/*
 * Holds a bomb's blast range as a value, so a copy outlives the item.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Specials;

public record struct MatchTntData(RangeParameters Range) : IComponentData;
