/*
 * Times the same operations on managed and unmanaged containers, and two sorts, on the same 1000
 * numbers. The order of the calls matters: the reads and lookups use what the adds and sets before
 * them have left in the containers. Print repeats each operation 1000 times within one
 * measurement.
 */
using Tallbrook.Framework.Memory;

namespace Tallbrook.Bench;

/// <summary>The unmanaged containers beside those of the library, with the sizes that a board has.</summary>
internal static class CollectionBench
{
    private const int Size = 1000;
    private const int Rounds = 1000;

    public static void Run()
    {
        // The lambdas add what they read to this captured variable, so the reads have an effect
        // that can't be optimised away. A thousand rounds can add almost 100 billion, too much for
        // an int.
        long sum = 0;
        Random random = new(1);
        // The fixed seed gives the same numbers in each run. Some may repeat, so the maps can hold
        // fewer than 1000 entries.
        int[] numbers = [.. Enumerable.Range(0, Size).Select(_ => random.Next(100_000))];
        int[] sorted = new int[Size];

        List<int> list = new(Size);
        UList<int> unmanagedList = new(Size, Allocator.Persistent);
        UnsafeList<int> unsafeList = new(Size, Allocator.Persistent);
        Dictionary<int, int> dictionary = new(Size);
        UHashMap<int, int, IntComparer> map = new(Size, Allocator.Persistent);

        Print("List adds", () =>
        {
            // Clearing keeps the capacity, so no round has to grow the list.
            list.Clear();
            foreach (int number in numbers)
                list.Add(number);
        });
        Print("UList adds", () =>
        {
            unmanagedList.Clear();
            foreach (int number in numbers)
                unmanagedList.Add(number);
        });
        Print("UnsafeList adds", () =>
        {
            unsafeList.Clear();
            foreach (int number in numbers)
                unsafeList.Add(number);
        });
        Print("List reads by place", () =>
        {
            for (int i = 0; i < list.Count; i++)
                sum += list[i];
        });
        Print("UList reads by place", () =>
        {
            for (int i = 0; i < unmanagedList.Count; i++)
                sum += unmanagedList[i];
        });
        Print("UnsafeList reads by place", () =>
        {
            for (int i = 0; i < unsafeList.Count; i++)
                sum += unsafeList[i];
        });
        Print("Dictionary sets", () =>
        {
            // Nothing is cleared here: the first round inserts the keys, and the others overwrite
            // them.
            foreach (int number in numbers)
                dictionary[number] = number;
        });
        Print("UHashMap sets", () =>
        {
            foreach (int number in numbers)
                map[number] = number;
        });
        Print("Dictionary lookups", () =>
        {
            foreach (int number in numbers)
                sum += dictionary[number];
        });
        Print("UHashMap lookups", () =>
        {
            foreach (int number in numbers)
                sum += map[number];
        });
        Print("elements sorted by the library", () =>
        {
            // Each round needs unsorted input again, so the copy is part of the time in both
            // sorts.
            numbers.CopyTo(sorted, 0);
            // The difference can't overflow, because the numbers lie between 0 and 99,999.
            MemoryExtensions.Sort(sorted.AsSpan(), static (a, b) => a - b);
        });
        Print("elements sorted by the game's quicksort", () =>
        {
            numbers.CopyTo(sorted, 0);
            SpanExtensions.Sort(sorted.AsSpan(), default(IntComparer));
        });

        // Freed after the last lambda that uses them has run, as persistent memory isn't the
        // garbage collector's.
        unmanagedList.Dispose();
        unsafeList.Dispose();
        map.Dispose();
    }

    private static void Print(string what, Action round) => Measure.Print($"{Rounds * Size:N0} {what}", () =>
    {
        for (int i = 0; i < Rounds; i++)
            round();
    });
}
