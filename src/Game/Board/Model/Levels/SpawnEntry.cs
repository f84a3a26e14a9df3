namespace Tallbrook.Board.Model.Levels;

/// <summary>What falls into one slot from above, in this order. No queue means nothing.</summary>
public readonly record struct SpawnEntry(SpawnQueueItem[]? Queue)
{
    public bool Equals(SpawnEntry other) => Queue.AsSpan().SequenceEqual(other.Queue);

    public override int GetHashCode()
    {
        HashCode hash = default;
        foreach (SpawnQueueItem item in Queue ?? [])
            hash.Add(item);
        return hash.ToHashCode();
    }
}
