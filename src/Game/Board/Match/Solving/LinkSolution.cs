using JetBrains.Annotations;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Match;

/// <summary>A way from slot to slot. Copies are the same way, and one of them disposes it.</summary>
public readonly struct LinkSolution(int capacity, Allocator allocator) : IDisposable
{
    public UList<int> Slots { get; } = new(capacity, allocator);

    [PublicAPI]
    public int Count => Slots.Count;

    [PublicAPI]
    public void Clear() => Slots.Clear();

    [PublicAPI]
    public void AddRange(UList<int> slots) => Slots.AddRange(slots);

    public override string ToString() => "|LinkSolution|";

    public void Dispose() => Slots.Dispose();
}
