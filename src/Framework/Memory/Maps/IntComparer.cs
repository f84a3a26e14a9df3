namespace Tallbrook.Framework.Memory;

/// <summary>Differences wrap around, so the order holds for numbers less than half their range apart.</summary>
public readonly struct IntComparer :
    IEqualityComparer<int>, IComparer<int>,
    IEqualityComparer<uint>, IComparer<uint>,
    IEqualityComparer<ushort>, IComparer<ushort>
{
    public bool Equals(int x, int y) => x == y;

    public int GetHashCode(int obj) => obj;

    public int Compare(int x, int y) => x - y;

    public bool Equals(uint x, uint y) => x == y;

    public int GetHashCode(uint obj) => (int)obj;

    public int Compare(uint x, uint y) => (int)(x - y);

    public bool Equals(ushort x, ushort y) => x == y;

    public int GetHashCode(ushort obj) => obj;

    public int Compare(ushort x, ushort y) => x - y;
}
