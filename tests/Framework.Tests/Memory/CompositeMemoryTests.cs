/*
 * Checks how composed layouts are placed within one allocation, and that fixed-size texts drop
 * what exceeds them.
 */
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tests.Memory;

public sealed class CompositeMemoryTests
{
    [Fact]
    public void Parts_lie_behind_each_other_where_their_alignment_allows()
    {
        // The int fills 12 to 16, and 3 elements of 2 bytes then end at 22; the block takes the
        // larger alignment, 8.
        MemoryBuilder builder = new(12, 4);
        L_Value<int> value = default;
        L_Array array = new(3, 2, 8);
        builder.Add(ref value);
        builder.Add(ref array);
        MemoryHandle handle = builder.Build(Allocator.Temp);
        Assert.Equal((12, 16), (value.Offset, array.Offset));
        Assert.Equal((22, 8), (UnmanagedMemory.GetLength(handle), UnmanagedMemory.GetAlign(handle)));
        UnmanagedMemory.Free(handle);
    }

    [Fact]
    public void Inline_texts_are_cut_to_their_size()
    {
        string text = new string('a', 31) + "bc";
        Str32 name = new(text);
        // The 33 characters lose only the final 'c'.
        Assert.Equal(text[..32], name.ToString());
        Assert.Equal(new Str32(text[..32]), name);
        Assert.NotEqual(new Str32("a"), name);
        Assert.Equal(text, new Str128(text).ToString());
    }
}
