/*
 * Tests managed collections, each on its own instance: a list with inline items, a pooled list, a
 * list that hands out references and a dictionary that reuses freed places.
 */
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tests.Memory;

public sealed class ManagedCollectionTests
{
    [Fact]
    public void A_compact_list_goes_on_behind_its_inline_items()
    {
        Compact4List<string> list = new(0);
        foreach (string item in (string[])["0", "1", "2", "3", "4", "5"])
            list.Add(item);
        list.RemoveAt(0);
        list.Insert(1, "x");
        Assert.Equal(["1", "x", "2", "3", "4", "5"], Items(list));
        // Remove fills the gap with the last item, whereas RemoveAt shifts: [1, x, 2, 3, 4, 5]
        // becomes [1, 5, 2, 3, 4], and the swap at 0 then gives [4, 5, 2, 3].
        Assert.True(list.Remove("x"));
        list.RemoveAtSwapBack(0);
        Assert.Equal(["4", "5", "2", "3"], Items(list));
        Assert.Equal((-1, 3), (list.IndexOf("x"), list.IndexOf("3")));
        list.Add("6");
        Assert.Equal("6", list[4]);
        Assert.Throws<ArgumentOutOfRangeException>(() => list[5]);
    }

    [Fact]
    public void A_pooled_list_grows_and_gives_its_array_back_once()
    {
        ArrayPoolList<string> list = new(1);
        for (int i = 0; i < 100; i++)
            list.Add($"{i}");
        Assert.True(list.Remove("0"));
        Assert.Equal(-1, list.IndexOf("0"));
        list.Insert(1, "x");
        Assert.Equal(["1", "x", "2", "3"], list.AsSpan()[..4]);
        Assert.Equal(100, list.Count);
        list.Dispose();
        // A second Dispose must pass quietly, and the list then reads as empty and not created.
        list.Dispose();
        Assert.Equal((false, 0), (list.IsCreated, list.Count));
    }

    [Fact]
    public void Items_of_a_reference_list_change_in_place()
    {
        RefList<(int A, int B)> list = new(0);
        // Add returns a reference to the stored item, so the assignment changes the list and not a
        // copy.
        list.Add((1, 0)).B = 5;
        list.Add((2, 0));
        list[1].B = 6;
        list.Add((3, 0));
        list.RemoveAt(0);
        Assert.Equal([(2, 6), (3, 0)], list.AsSpan());
        Assert.Equal("Index 2 is out of range (0, 2)", Assert.Throws<IndexOutOfRangeException>(() => list[2].A++).Message);
    }

    [Fact]
    public void A_dictionary_for_data_tells_new_keys_and_reuses_places()
    {
        SerializableDictionary<string, int> dictionary = new(2, StringComparer.OrdinalIgnoreCase);
        Assert.True(dictionary.Set("a", 1) && dictionary.Set("b", 2) && dictionary.Set("c", 3));
        Assert.False(dictionary.Set("A", 4));
        Assert.True(dictionary.TryRemove("b", out int removed));
        Assert.Equal(2, removed);
        // "d" takes the place that "b" left, between the values of "a" and "c"; "A" had matched
        // "a" and only replaced its value.
        dictionary["d"] = 5;
        Assert.Equal([4, 5, 3], dictionary.Values);
    }

    private static string[] Items(Compact4List<string> list) => [.. Enumerable.Range(0, list.Count).Select(i => list[i])];
}
