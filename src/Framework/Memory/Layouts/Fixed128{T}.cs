/*
 * Reserves room for 128 elements by repeating its single field.
 */
using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>128 values stored inline.</summary>
[InlineArray(128)]
public struct Fixed128<T>
    where T : unmanaged
{
    private T m_item0;
}
