/*
 * Passes its calls to the static RandomCache and holds no seed or state, so the board draws from
 * the same source as other callers, such as GameSession for its Id.
 */
using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>The random numbers of the board's systems.</summary>
public sealed class DeterministicRandom : GameSystem<DeterministicRandom>
{
    public int GetInt(int minInclusive, int maxExclusive) => RandomCache.Next(minInclusive, maxExclusive);

    [PublicAPI]
    public double GetDouble() => RandomCache.NextDouble();

    [PublicAPI]
    public double GetDouble(double min, double max) => RandomCache.NextDouble(min, max);

    public float GetFloat() => RandomCache.Next();

    /// <summary>
    /// Narrowing to float rounds, so a double just below max can come out as max.
    /// </summary>
    public float GetFloat(double min, double max) => (float)RandomCache.NextDouble(min, max);

    [PublicAPI]
    public bool GetBool() => RandomCache.NextBool();

    [PublicAPI]
    public bool EvaluateProbability(float probability) => RandomCache.NextBool(probability);
}
