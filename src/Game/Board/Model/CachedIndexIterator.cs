namespace Tallbrook.Board.Model;

/// <summary>Goes through slots, in a loop of its own or as the subject of a foreach.</summary>
public struct CachedIndexIterator
{
    public int Current { get; private set; }

    public bool MoveNext() => throw new NotImplementedException();

    public readonly CachedIndexIterator GetEnumerator() => this;
}
