namespace Tallbrook.ContentBuilder.Sdf;

/// <summary>Turns values from 0 to 1 into those from -1 to 1. The middle is the edge, whatever <paramref name="Edge"/> says.</summary>
internal readonly record struct SDF_StepJob(float[] Source, float[] Result, float Edge) : IPixelJob
{
    public void Execute(int index) => Result[index] = (Source[index] - 0.5f) * 2f;
}

internal readonly record struct SDF_SubtractJob(float[] Source1, float[] Source2, float[] Result) : IPixelJob
{
    public void Execute(int index) => Result[index] = Source1[index] - Source2[index];
}

/// <summary>Makes what is nearly 0 or 1 exactly that.</summary>
internal readonly record struct SDF_FixTopBottomNoiseJob(float[] Values) : IPixelJob
{
    public void Execute(int index) => Values[index] = Values[index] switch { < 0.001f => 0f, > 0.999f => 1f, float value => value };
}

/// <summary>Stretches the values so that they reach from 0 to 1. Where all are equal they become 0.</summary>
internal readonly record struct SDF_NormalizeJob(float[] Values)
{
    public void Execute()
    {
        (float min, float max) = (float.MaxValue, float.MinValue);
        foreach (float value in Values)
            (min, max) = (float.MinNumber(min, value), float.MaxNumber(max, value));
        foreach (ref float value in Values.AsSpan())
            value = max > min ? (value - min) / (max - min) : 0f;
    }
}
