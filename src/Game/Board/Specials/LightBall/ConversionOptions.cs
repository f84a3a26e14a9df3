using Tallbrook.Board.Model;

namespace Tallbrook.Board.Specials;

/// <summary>How a light ball turns items into special pieces.</summary>
/// <param name="TemplateIds">What the items become, each any of these.</param>
/// <param name="LaserIntervalMultiplier">How much slower than usual the ball shoots.</param>
/// <param name="TriggerDelay">The seconds for which the new pieces are shown.</param>
/// <param name="TriggerInterval">The seconds from one piece that fires to the next.</param>
/// <param name="SourceIndices">The cells that the action came from.</param>
public readonly record struct ConversionOptions(
    IReadOnlyList<ItemTemplateId> TemplateIds, float LaserIntervalMultiplier, float TriggerDelay, float TriggerInterval, int[] SourceIndices);
