namespace Tallbrook.Framework.Tween;

/// <summary>An ease as evenly spaced samples, at least two; between them it is straight.</summary>
internal readonly struct EaseData(float[] samples)
{
    /// <param name="t">From 0 to 1.</param>
    public float Evaluate(float t)
    {
        float[] values = samples;
        float place = t * (values.Length - 1);
        int index = (int)place;
        return index + 1 < values.Length ? float.Lerp(values[index], values[index + 1], place - index) : values[^1];
    }
}
