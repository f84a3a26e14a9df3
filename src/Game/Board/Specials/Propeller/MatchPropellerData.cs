using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Specials;

/// <param name="TakeOffRange">What the propeller damages around its start.</param>
/// <param name="LandingRange">What it damages around its target.</param>
public record struct MatchPropellerData(RangeParameters TakeOffRange, RangeParameters LandingRange) : IComponentData;
