using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>64 values stored inline.</summary>
[InlineArray(64)]
public struct Fixed64<T>
    where T : unmanaged
{
    private T m_item0;
}
