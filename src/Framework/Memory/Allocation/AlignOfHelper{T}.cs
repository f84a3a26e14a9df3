namespace Tallbrook.Framework.Memory;

/// <summary>A value behind one byte. The padding between them is the value's alignment.</summary>
internal readonly struct AlignOfHelper<T>
    where T : unmanaged
{
#pragma warning disable IDE0051, CS0169 // Only the size of the struct is used.
    private readonly byte m_dummy;
    private readonly T m_value;
#pragma warning restore IDE0051, CS0169

    public static unsafe int Align => sizeof(AlignOfHelper<T>) - sizeof(T);
}
