using System.Globalization;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Specials;

/// <content>Shows what each cell was worth to the last propeller that took off.</content>
public sealed partial class MatchPropellerComponentManager : IDebugGridSource
{
    private float[] m_lastPriorities = [];

    /// <summary>From 0 for the least to 1 for the greatest; all 0 if they are equal.</summary>
    public static float[] NormalizeValues(float[] values)
    {
        float min = values.DefaultIfEmpty().Min();
        float span = values.DefaultIfEmpty().Max() - min;
        return [.. values.Select(value => span > 0f ? (value - min) / span : 0f)];
    }

    /// <summary>From green at 0 through yellow to red at 1.</summary>
    public static Color MapValueToColor(float normalizedValue)
    {
        float value = Math.Clamp(normalizedValue, 0f, 1f);
        return new Color(Math.Min(2f * value, 1f), Math.Min(2f * (1f - value), 1f), 0f, 0.2f);
    }

    public Vector2Int GetDebugGridSize() => new(Width, Height);

    public Color? GetDebugColor(int i) => MapValueToColor(NormalizeValues(m_lastPriorities)[i]);

    public string GetDebugText(int i) => m_lastPriorities[i].ToString(CultureInfo.InvariantCulture);

    public string GetDebugTitle() => "Propeller Priority";

    public string GetDebugInfoText() => GetDebugTitle();
}
