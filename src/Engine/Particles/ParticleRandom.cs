namespace Tallbrook.Engine.Particles;

/// <summary>A small random sequence that depends on nothing but its seed; neighbouring seeds give unrelated numbers.</summary>
internal struct ParticleRandom(uint seed)
{
    private uint m_state = seed;

    /// <summary>From 0 up to but not including 1.</summary>
    public float Next()
    {
        m_state = (m_state * 747796405u) + 2891336453u;
        uint word = ((m_state >> (int)((m_state >> 28) + 4)) ^ m_state) * 277803737u;
        return (((word >> 22) ^ word) >> 8) / 16777216f;
    }

    public float Between(float min, float max) => float.Lerp(min, max, Next());
}
