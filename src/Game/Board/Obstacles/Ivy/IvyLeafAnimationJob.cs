using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.Obstacles;

/// <summary>Turns each leaf. Gusts and rings feed its amplitude, and drag wears it down. Angles are in degrees.</summary>
public readonly ref struct IvyLeafAnimationJob
{
    private const float LargestAmplitude = 100f;

    /// <summary>Leaves come in so many weights, lest they swing in step.</summary>
    private const int LeafKinds = 7;
    private const float PhasePerLeaf = 1031f;

    public Span<float> Amplitudes { get; init; }

    public ReadOnlySpan<float> DefaultAngles { get; init; }

    /// <summary>From <see cref="IvyForceFieldJob"/>.</summary>
    public ReadOnlySpan<float> BakedField { get; init; }

    /// <summary>Of the board.</summary>
    public int Width { get; init; }

    /// <inheritdoc cref="Width"/>
    public int Height { get; init; }

    public float DeltaTime { get; init; }

    public float Drag { get; init; }

    /// <summary>The phase of the swing, in radians.</summary>
    public float Angle { get; init; }

    public Vector2 Tiling { get; init; }

    public Vector2 Offset { get; init; }

    public float Power { get; init; }

    public float Strength { get; init; }

    public float AdditionalForcePerZ { get; init; }

    public float BaseAmplitude { get; init; }

    public float MaxAmplitude { get; init; }

    public void Execute(int index, Transform leaf)
    {
        Vector2 position = leaf.Position.AsVector2();
        float kind = index % LeafKinds / (LeafKinds - 1f);
        float gust = MathF.Pow(CellularNoise.Sample(Offset + (position * Tiling)), Power);
        float drive = float.MaxNumber(float.MinNumber(BaseAmplitude - (leaf.LocalPosition.Z * Strength * gust), MaxAmplitude), 0f);

        float amplitude = Amplitudes[index] + (DeltaTime * (SampleBakedField(position) + drive));
        amplitude -= DeltaTime * float.Lerp(0.8f, 1.25f, kind) * Drag * amplitude;
        Amplitudes[index] = amplitude = Math.Clamp(amplitude, 0f, LargestAmplitude);

        // A float can't tell the phases of two frames apart beside the large offsets of late leaves.
        float swing = (float)Math.Sin(((double)PhasePerLeaf * index) + (float.Lerp(0.7f, 1.43f, kind) * Angle));
        leaf.LocalRotation = Rotations.FromDegrees(DefaultAngles[index] + (Math.Min(amplitude, MaxAmplitude) * swing));
    }

    /// <summary>Blends the four samples around a place on the board.</summary>
    public float SampleBakedField(Vector2 position)
    {
        Vector2 place = (position - new Vector2(IvyForceFieldJob.FirstSample)) * IvyForceFieldJob.SamplesPerAxis;
        (int column, int row) = ((int)place.X, (int)place.Y);
        Vector2 share = Vector2.Clamp(place - new Vector2(column, row), Vector2.Zero, Vector2.One);
        return float.Lerp(
            float.Lerp(GetSample(column, row), GetSample(column, row + 1), share.Y),
            float.Lerp(GetSample(column + 1, row), GetSample(column + 1, row + 1), share.Y),
            share.X);
    }

    private float GetSample(int column, int row)
    {
        int columns = IvyForceFieldJob.SamplesPerAxis * Width;
        return BakedField[Math.Clamp(column, 0, columns - 1) + (Math.Clamp(row, 0, (IvyForceFieldJob.SamplesPerAxis * Height) - 1) * columns)];
    }
}
