using System.Numerics;

namespace Tallbrook.Board.Obstacles;

/// <summary>A ring that spreads from a cell and pushes the leaves that it crosses. Lengths are in cells.</summary>
/// <param name="Thickness">Half the width of its front.</param>
public record struct IvyForceField(Vector2 Position, float StartTime, float Speed, float Thickness, float BaseStrength)
{
    /// <summary>What is left of the base strength.</summary>
    public float Strength { get; set; } = BaseStrength;
}

/// <summary>Adds up all rings in a grid of two by two samples a cell, so that no leaf has to visit each ring.</summary>
public readonly ref struct IvyForceFieldJob
{
    public const int SamplesPerAxis = 2;

    /// <summary>Of the first sample from the middle of the first cell.</summary>
    public const float FirstSample = -0.25f;

    private const float StrongestPush = 4000f;

    public ReadOnlySpan<IvyForceField> ForceFields { get; init; }

    public Span<float> BakedField { get; init; }

    public float Time { get; init; }

    /// <summary>Of the board.</summary>
    public int Width { get; init; }

    public void Execute(int index)
    {
        (int row, int column) = Math.DivRem(index, SamplesPerAxis * Width);
        Vector2 point = (new Vector2(column, row) / SamplesPerAxis) + new Vector2(FirstSample);
        float sum = 0f;
        foreach (ref readonly IvyForceField ring in ForceFields)
        {
            float fromFront = MathF.Abs((ring.Speed * (Time - ring.StartTime)) - Vector2.Distance(point, ring.Position));
            sum = Math.Clamp(sum + (ring.Strength * (1f - float.MinNumber(fromFront / ring.Thickness, 1f))), 0f, StrongestPush);
        }

        BakedField[index] = sum;
    }
}
