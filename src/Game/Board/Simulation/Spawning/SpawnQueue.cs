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

    /// <summary>The next one first.</summary>
    public IEnumerable<SpawnQueueItem> Steps => Enumerable.Reverse(m_steps);

    public Tile Next => m_steps[^1].Tile;

    /// <summary>Where in its group the next step stands, if that is one that goes round.</summary>
    public int LoopPosition { get; private set; }

    /// <summary>Whether groups are all that comes, for ever, once what is known has fallen.</summary>
    public bool IsRandomWithoutEnd => m_steps.FindLast(static step => step.Tile.IsGroup) is { Tile.IsGroup: true, Count: <= 0 };

    /// <summary>Counts the next step as done once more.</summary>
    /// <param name="loopLength">The members of its group if it goes round them. Then each round counts once.</param>
    public void Advance(int? loopLength = null)
    {
        if (loopLength is { } length)
            LoopPosition = (LoopPosition + 1) % length;
        bool isRoundOver = loopLength is null || LoopPosition == 0;
        ref SpawnQueueItem step = ref CollectionsMarshal.AsSpan(m_steps)[^1];
        if (isRoundOver && step.Count > 0 && --step.Count == 0)
            m_steps.RemoveAt(m_steps.Count - 1);
    }

    /// <summary>Looks ahead, as far as no step draws from a group.</summary>
    /// <param name="index">0 for what falls next.</param>
    public bool TryGetKnown(int index, out int templateId)
    {
        for (int i = m_steps.Count - 1; i >= 0 && !m_steps[i].Tile.IsGroup; i--)
        {
            (Tile tile, int count) = m_steps[i];
            templateId = tile.Id;
            if (count <= 0 || index < count)
                return true;
            index -= count;
        }

        templateId = 0;
        return false;
    }

    /// <summary>Lets an item fall once, after all that are known already.</summary>
    public void AddKnown(int templateId) =>
        m_steps.Insert(m_steps.FindLastIndex(static step => step.Tile.IsGroup) + 1, new SpawnQueueItem(new Tile(IsGroup: false, templateId), Count: 1));

    public void Remove(Predicate<Tile> match)
    {
        if (m_steps.Exists(step => step.Tile.IsGroup && match(step.Tile)))
            LoopPosition = 0;
        m_steps.RemoveAll(step => match(step.Tile));
    }
}
