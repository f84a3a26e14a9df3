namespace Tallbrook.Engine.Audio;

/// <summary>
/// Keeps many sounds at once from clipping. It holds each block back until the next one is known, so that the volume
/// is already down when a peak comes, and lets it rise again slowly.
/// </summary>
internal sealed class Limiter(int blockLength)
{
    public const float Ceiling = 0.95f;

    private const float RisePerBlock = 0.02f;

    private readonly float[] m_held = new float[blockLength];
    private float m_heldLimit = 1f;
    private float m_gain = 1f;

    /// <summary>Takes the newest block and leaves the one before it.</summary>
    public void Exchange(Span<float> block)
    {
        float peak = 0f;
        foreach (float sample in block)
            peak = Math.Max(peak, Math.Abs(sample));
        float limit = peak > Ceiling ? Ceiling / peak : 1f;

        // Both ends of the held block's ramp are low enough for it, hence all between.
        float end = Math.Min(Math.Min(m_heldLimit, limit), m_gain + RisePerBlock);
        float step = (end - m_gain) / (block.Length / 2);
        for (int i = 0; i < block.Length; i += 2)
        {
            (block[i], m_held[i]) = (m_held[i] * m_gain, block[i]);
            (block[i + 1], m_held[i + 1]) = (m_held[i + 1] * m_gain, block[i + 1]);
            m_gain += step;
        }

        m_gain = end;
        m_heldLimit = limit;
    }
}
