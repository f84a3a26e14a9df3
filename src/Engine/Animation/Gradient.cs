using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// Colours along a line from 0 to 1, with the alpha keyed apart from them. Between keys it is linear, outside them it
/// keeps the nearest; without keys it is opaque white. It never changes, so anybody may share it.
/// </summary>
public sealed class Gradient
{
    public static readonly Gradient White = new([], []);

    private readonly (float Time, Color Color)[] m_colors;
    private readonly (float Time, float Alpha)[] m_alphas;

    /// <param name="colors">In ascending time; their alpha plays no part.</param>
    /// <param name="alphas">In ascending time.</param>
    public Gradient(ReadOnlySpan<(float Time, Color Color)> colors, ReadOnlySpan<(float Time, float Alpha)> alphas)
    {
        m_colors = colors.ToArray();
        m_alphas = alphas.ToArray();
    }

    public ReadOnlySpan<(float Time, Color Color)> Colors => m_colors;

    public ReadOnlySpan<(float Time, float Alpha)> Alphas => m_alphas;

    public static Gradient Constant(Color color) => new([(0f, color)], [(0f, color.A)]);

    public Color Evaluate(float time) => ColorAt(time).WithAlpha(AlphaAt(time));

    private Color ColorAt(float time)
    {
        int next = 0;
        while (next < m_colors.Length && m_colors[next].Time <= time)
            next++;
        if (next == 0)
            return m_colors.Length == 0 ? Color.White : m_colors[0].Color;
        (float from, Color color) = m_colors[next - 1];
        return next == m_colors.Length
            ? color
            : Color.Lerp(color, m_colors[next].Color, (time - from) / (m_colors[next].Time - from));
    }

    private float AlphaAt(float time)
    {
        int next = 0;
        while (next < m_alphas.Length && m_alphas[next].Time <= time)
            next++;
        if (next == 0)
            return m_alphas.Length == 0 ? 1f : m_alphas[0].Alpha;
        (float from, float alpha) = m_alphas[next - 1];
        return next == m_alphas.Length
            ? alpha
            : float.Lerp(alpha, m_alphas[next].Alpha, (time - from) / (m_alphas[next].Time - from));
    }
}
