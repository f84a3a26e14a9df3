using System.Runtime.InteropServices;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.Board.Simulation;

/// <summary>What still falls into one slot, step by step.</summary>
internal sealed class SpawnQueue
{
    /// <summary>The next step is the last one.</summary>
    private readonly List<SpawnQueueItem> m_steps;

    public SpawnQueue(int slot, params ReadOnlySpan<SpawnQueueItem> steps)
    {
        Slot = slot;
        m_steps = new List<SpawnQueueItem>(steps.Length);
        foreach (SpawnQueueItem step in steps)
        {
            if (step.Tile.IsEnabled)
                m_steps.Add(step);
        }

        m_steps.Reverse();
    }

    public int Slot { get; }

    public bool IsEmpty => m_steps.Count == 0;

    public Tile Next => m_steps[^1].Tile;

    /// <summary>Where in its group the next step stands, if that is one that goes round.</summary>
    public int LoopPosition { get; private set; }

    /// <summary>Counts the next step as done once more.</summary>
    /// <param name="loopLength">The members of its group if it goes round them. Then each round counts once.</param>
    public void Advance(int loopLength = 1)
    {
        LoopPosition = (LoopPosition + 1) % loopLength;
        ref SpawnQueueItem step = ref CollectionsMarshal.AsSpan(m_steps)[^1];
        if (LoopPosition == 0 && step.Count > 0 && --step.Count == 0)
            m_steps.RemoveAt(m_steps.Count - 1);
    }

    public void Remove(Predicate<Tile> match)
    {
        if (m_steps.RemoveAll(step => match(step.Tile)) > 0)
            LoopPosition = 0;
    }
}
