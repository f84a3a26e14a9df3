/*
 * Checks the plain object pool and the weighted pick. Both tests work on values alone and need no
 * host.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class PoolTests
{
    [Fact]
    public void A_pool_doubles_when_empty_and_refuses_what_it_did_not_hand_out()
    {
        Pool<object> pool = new(0);
        object first = pool.Get();
        object second = pool.Get();
        pool.Get();
        // Three items from an empty pool end at a capacity of 4, not 3, because it grows by
        // doubling.
        Assert.Equal(4, pool.CurrentCapacity);

        pool.Release(first);
        Assert.EndsWith("> already contains item.", Assert.Throws<InvalidOperationException>(() => pool.Release(first)).Message);
        Assert.StartsWith("Item does not belong to Pool<", Assert.Throws<InvalidOperationException>(() => pool.Release(new object())).Message);
        Assert.Same(first, pool.Get());

        pool.TryRelease(second);
        pool.Remove(second);
        Assert.NotSame(second, pool.Get());
        pool.RecallAll();
        // The removed item's place is filled again, so four different items come out without
        // further growth.
        Assert.Equal(4, Enumerable.Range(0, 4).Select(_ => pool.Get()).Distinct().Count());
        Assert.Equal(4, pool.CurrentCapacity);
    }

    [Fact]
    public void A_weighted_pick_skips_weights_of_zero()
    {
        float[] weights = [1f, 0f, 3f];
        Assert.Equal("a", WeightedRandom.Get(["a", "b", "c"], weights, 0.2f, out _));
        // 0.25 of the total 4 is exactly 1, the end of a's range. The border belongs to the next
        // item with a weight, so b is skipped.
        Assert.Equal("c", WeightedRandom.Get(["a", "b", "c"], [1f, 0f, 3f], 0.25f, out int index));
        Assert.Equal(2, index);
        Assert.Throws<InvalidOperationException>(() => WeightedRandom.Get([1, 2], [0f, 0f], 0.5f, out _));
    }
}
