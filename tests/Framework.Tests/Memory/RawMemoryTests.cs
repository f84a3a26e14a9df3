/*
 * Tests raw copies and comparisons, the layout of a union and the stack allocator, where the exact
 * offsets and pointers matter.
 */
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tests.Memory;

public sealed unsafe class RawMemoryTests
{
    [Fact]
    public void Copies_may_overlap_and_bad_arguments_touch_nothing()
    {
        using HeadlessHost host = new();
        int* values = stackalloc[] { 1, 2, 3, 4 };
        // Source and destination overlap by two ints; a plain forward copy would spread the 1 over
        // all four.
        UUtility.MemCpyBufferedT(values, 1, values, 0, 3);
        UUtility.MemCpy(values, -4, values, 0, 4);
        UUtility.MemCpyT(values, 0, null, 2, 1);
        Assert.Equal([1, 1, 2, 3], new Span<int>(values, 4).ToArray());
        Assert.Equal((true, -1), (UnsafeHelpers.MemCmpFast(values, values + 1), Math.Sign(UUtility.MemCmp(values, values + 2, 4))));
        Assert.Equal(
            ["MemCpy | Destination index cannot be negative: -4 (Parameter 'dstIndex')", "MemCpyT | Source pointer is null (Parameter 'src')"],
            host.TakeErrors().Select(e => e.Message));
    }

    [Fact]
    public void The_parts_of_a_union_lie_aligned_behind_each_other()
    {
        L_Union<L_Value<byte>, L_Array, L_Value<short>> union = new(default, L_Array.OfType<long>(2), default);
        union.GetInfo(out long size, out _);
        long offset = 0;
        union.Prepare(ref offset);
        // GetInfo reports 29 although the parts end at 26, so its size must not be taken for the
        // end offset.
        Assert.Equal((8, 24, 26, 29), (union.Item2.Offset, union.Item3.Offset, offset, size));
    }

    [Fact]
    public void The_stack_leaves_room_for_headers_and_a_margin()
    {
        using StackAllocator stack = new("test", 100);
        // The first byte sits at 4. The next multiple of 8 would leave only 3 bytes for a header,
        // so the second block starts at 16.
        Assert.Equal((4, 16), (stack.GetIndex(stack.Allocate(1, 1)), stack.GetIndex(stack.Allocate(8, 8))));
        Assert.Equal((true, false), (stack.HasCapacity(39), stack.HasCapacity(40)));
    }
}
