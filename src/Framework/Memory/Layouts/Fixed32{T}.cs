using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>32 values stored inline.</summary>
[InlineArray(32)]
public struct Fixed32<T>
    where T : unmanaged
{
    private T m_item0;
}
