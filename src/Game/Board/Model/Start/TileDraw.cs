using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

/// <summary>Draws the items of a tile group for some cells at once, so that no item comes far more often than its weight says.</summary>
internal sealed class TileDraw
{
    private const float WeightBeyondQuota = 0.1f;

    private readonly Random? m_random;
    private readonly int[] m_ids;
    private readonly float[] m_weights;
    private readonly int[] m_quotas;
    private readonly int[] m_tiles;

    /// <param name="tolerance">How far above its share an item may come before it becomes rare: 0.4 for 40 %.</param>
    /// <param name="random">Decides in place of the numbers that the game shares.</param>
    public TileDraw(TileGroup group, int cellCount, float tolerance, Random? random)
    {
        m_random = random;
        float sum = group.Items.Sum(item => item.Weight);
        m_ids = [.. group.Items.Select(item => item.ItemId.Value)];
        m_weights = [.. group.Items.Select(item => item.Weight / sum)];
        m_quotas = [.. m_weights.Select(weight => (int)(weight * cellCount * (1f + tolerance)))];
        m_tiles = new int[cellCount];
    }

    /// <summary>The templates of the cells, anew with each call.</summary>
    public ReadOnlySpan<int> Draw()
    {
        float[] weights = [.. m_weights];
        int[] counts = new int[weights.Length];
        float sum = 1f;
        foreach (ref int tile in m_tiles.AsSpan())
        {
            int item = Choose(weights, sum * (m_random?.NextSingle() ?? RandomCache.Next()));
            tile = m_ids[item];
            if (++counts[item] < m_quotas[item])
                continue;
            float rest = weights[item] * WeightBeyondQuota;
            sum -= weights[item] - rest;
            weights[item] = rest;
        }

        if (m_random is null)
            m_tiles.AsSpan().Shuffle();
        else
            m_random.Shuffle(m_tiles);
        return m_tiles;
    }

    private static int Choose(float[] weights, float value)
    {
        float sum = 0f;
        for (int i = 0; i < weights.Length - 1; i++)
        {
            sum += weights[i];
            if (value <= sum)
                return i;
        }

        return weights.Length - 1;
    }
}
