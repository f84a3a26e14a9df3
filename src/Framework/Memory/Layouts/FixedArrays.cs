using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>2 values stored inline.</summary>
[InlineArray(2)]
public struct Fixed2<T>
    where T : unmanaged
{
    private T m_item0;
}

/// <summary>4 values stored inline.</summary>
[InlineArray(4)]
public struct Fixed4<T>
    where T : unmanaged
{
    private T m_item0;
}

/// <summary>8 values stored inline.</summary>
[InlineArray(8)]
public struct Fixed8<T>
    where T : unmanaged
{
    private T m_item0;
}

/// <summary>16 values stored inline.</summary>
[InlineArray(16)]
public struct Fixed16<T>
    where T : unmanaged
{
    private T m_item0;
}

/// <summary>32 values stored inline.</summary>
[InlineArray(32)]
public struct Fixed32<T>
    where T : unmanaged
{
    private T m_item0;
}

/// <summary>64 values stored inline.</summary>
[InlineArray(64)]
public struct Fixed64<T>
    where T : unmanaged
{
    private T m_item0;
}

/// <summary>128 values stored inline.</summary>
[InlineArray(128)]
public struct Fixed128<T>
    where T : unmanaged
{
    private T m_item0;
}
