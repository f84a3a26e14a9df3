/*
 * Checks how two ContextParams blocks merge and how large a raw value each of the two raw data
 * slots can hold. The private inline arrays exist only to have exact sizes.
 */
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tests.Async;

public sealed class ContextParamsTests
{
    [Fact]
    public void Joined_blocks_fill_each_others_gaps()
    {
        ContextParams first = new("a") { IntValue = 1, FloatValue = 1f };
        first.SetRawData(5L);
        ContextParams second = new("b", "c") { IntValue = 2, FloatValue = 2f };
        second.SetRawData(6L);
        second.SetInternalRawData(7);

        // Context1 stays "a" and the raw 5 stays because the first block has them; "c" and the
        // internal 7 fill its gaps, while both numbers come from the second block.
        ContextParams joined = first.Join(second);
        Assert.Equal(("a", "c", 2, 2f), (joined.Context1, joined.Context2, joined.IntValue, joined.FloatValue));
        Assert.Equal((5L, 7), (joined.GetRawData<long>(), joined.GetInternalRawData<int>()));
        Assert.Equal(6L, default(ContextParams).Join(second).GetRawData<long>());
    }

    [Fact]
    public void Values_beyond_the_room_for_them_are_refused()
    {
        ContextParams cp = default;
        // Eight Int128 of 16 bytes make 128 bytes, which just fits the raw slot but not the
        // internal one.
        cp.SetRawData(new Int128Eight());
        Assert.Equal(
            "Internal raw data size cannot exceed 64 bytes. Actual size: 128",
            Assert.Throws<InvalidOperationException>(() => cp.GetInternalRawData<Int128Eight>()).Message);
        Assert.Equal(
            "Raw data size cannot exceed 128 bytes. Actual size: 129",
            Assert.Throws<InvalidOperationException>(() => cp.GetRawData<TooLarge>()).Message);
    }

    [System.Runtime.CompilerServices.InlineArray(8)]
    private struct Int128Eight
    {
        private Int128 m_first;
    }

    /// <summary>
    /// 129 single bytes, one more than the raw slot takes.
    /// </summary>
    [System.Runtime.CompilerServices.InlineArray(129)]
    private struct TooLarge
    {
        private byte m_first;
    }
}
