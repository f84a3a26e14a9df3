namespace Tallbrook.Engine.Animation;

/// <summary>One animated property through the length of a clip; outside its keys it keeps the value of the nearest.</summary>
public sealed class ClipTrack
{
    private readonly ClipKey[] m_keys;

    /// <param name="path">Names of the objects from the animator's down to the animated one, joined by "/"; empty for its own.</param>
    /// <param name="property">A name in <see cref="AnimatedProperties"/>.</param>
    /// <param name="keys">At least one, in ascending time.</param>
    public ClipTrack(string path, string property, params ReadOnlySpan<ClipKey> keys)
    {
        Path = path;
        Property = property;
        m_keys = keys.ToArray();
    }

    public string Path { get; }

    public string Property { get; }

    public ReadOnlySpan<ClipKey> Keys => m_keys;

    public AnimatedValue Evaluate(float time)
    {
        ClipKey[] keys = m_keys;
        int next = 0;
        while (next < keys.Length && keys[next].Time <= time)
            next++;
        if (next == 0)
            return keys[0].Value;
        ref readonly ClipKey from = ref keys[next - 1];
        if (next == keys.Length)
            return from.Value;
        ref readonly ClipKey to = ref keys[next];
        float amount = from.Ease.Evaluate((time - from.Time) / (to.Time - from.Time));
        return new AnimatedValue(from.Value.Numbers + ((to.Value.Numbers - from.Value.Numbers) * amount), from.Value.Asset);
    }
}
