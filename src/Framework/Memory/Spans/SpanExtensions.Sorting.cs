namespace Tallbrook.Framework.Memory;

/// <summary>
/// The quicksort behind every sort of the game's own containers. It isn't stable, but always leaves equal elements in the
/// same order, which decides what happens on the board. <see cref="MemoryExtensions"/> would leave another: where both are
/// in reach, the compiler asks to name the class.
/// </summary>
public static partial class SpanExtensions
{
    private interface IOrder<T>
    {
        int Compare(ref T x, ref T y);
    }

    public static void Sort<T>(this Span<T> span)
        where T : struct => Sort(span, default(DefaultComparer<T>));

    public static void Sort<T, TComparer>(this Span<T> span, TComparer comparer)
        where TComparer : struct, IComparer<T> => Sort(span, comparer, 0, span.Length - 1);

    /// <summary>Sorts the elements from l to h, both included.</summary>
    public static void Sort<T, TComparer>(this Span<T> span, TComparer comparer, int l, int h)
        where TComparer : struct, IComparer<T> => QuickSort(span, default(Unaccompanied), new ComparerOrder<T, TComparer>(comparer), l, h);

    public static void Sort<T>(this Span<T> span, Comparison<T> comparison) => Sort(span, comparison, 0, span.Length - 1);

    /// <inheritdoc cref="Sort{T, TComparer}(Span{T}, TComparer, int, int)"/>
    public static void Sort<T>(this Span<T> span, Comparison<T> comparison, int l, int h) =>
        QuickSort(span, default(Unaccompanied), new ComparisonOrder<T>(comparison), l, h);

    public static void Sort<T>(this Span<T> span, RefFunc<T, T, int> refComparison) => Sort(span, refComparison, 0, span.Length - 1);

    /// <inheritdoc cref="Sort{T, TComparer}(Span{T}, TComparer, int, int)"/>
    public static void Sort<T>(this Span<T> span, RefFunc<T, T, int> refComparison, int l, int h) =>
        QuickSort(span, default(Unaccompanied), new RefOrder<T>(refComparison), l, h);

    /// <summary>Sorts the elements from l to h, both included. The context saves a closure.</summary>
    public static void Sort<T, TContext>(this Span<T> span, TContext context, Func<TContext, T, T, int> comparison, int l, int h) =>
        QuickSort(span, default(Unaccompanied), new ContextOrder<T, TContext>(context, comparison), l, h);

    /// <summary>Sorts the second span; the elements of the first travel with it.</summary>
    public static void Sort<T, TKey>(this Span<T> span1, Span<TKey> span2)
        where TKey : struct => Sort(span1, span2, default(DefaultComparer<TKey>));

    /// <inheritdoc cref="Sort{T, TKey}(Span{T}, Span{TKey})"/>
    public static void Sort<T, TKey, TComparer>(this Span<T> span1, Span<TKey> span2, TComparer comparer)
        where TComparer : struct, IComparer<TKey> => Sort(span1, span2, comparer, 0, span1.Length - 1);

    /// <inheritdoc cref="Sort{T, TKey}(Span{T}, Span{TKey})"/>
    public static void Sort<T, TKey, TComparer>(this Span<T> span1, Span<TKey> span2, TComparer comparer, int l, int h)
        where TComparer : struct, IComparer<TKey> =>
        QuickSort(span2, new Companion<T>(span1), new ComparerOrder<TKey, TComparer>(comparer), l, h);

    private static void QuickSort<T, TCompanion, TOrder>(Span<T> span, TCompanion companion, TOrder order, int l, int h)
        where TCompanion : struct, ICompanion, allows ref struct
        where TOrder : struct, IOrder<T>
    {
        // The larger part always waits, so each waiting range is at most half as long as the one before it.
        Span<(int Low, int High)> waiting = stackalloc (int, int)[32];
        int count = 0;
        while (true)
        {
            while (l < h)
            {
                int pivot = Partition(span, companion, order, l, h);
                if (pivot - l < h - pivot)
                {
                    waiting[count++] = (pivot + 1, h);
                    h = pivot - 1;
                }
                else
                {
                    waiting[count++] = (l, pivot - 1);
                    l = pivot + 1;
                }
            }

            if (count == 0)
                return;
            (l, h) = waiting[--count];
        }
    }

    /// <summary>Moves the last element to its place, with everything up to it in front, and returns that place.</summary>
    private static int Partition<T, TCompanion, TOrder>(Span<T> span, TCompanion companion, TOrder order, int l, int h)
        where TCompanion : struct, ICompanion, allows ref struct
        where TOrder : struct, IOrder<T>
    {
        int place = l;
        ref T pivot = ref span[h];
        for (int i = l; i < h; i++)
        {
            if (order.Compare(ref span[i], ref pivot) > 0)
                continue;
            Swap(span, place, i);
            companion.Swap(place, i);
            place++;
        }

        Swap(span, place, h);
        companion.Swap(place, h);
        return place;
    }

    private interface ICompanion
    {
        void Swap(int index1, int index2);
    }

    private readonly struct Unaccompanied : ICompanion
    {
        public void Swap(int index1, int index2)
        {
        }
    }

    private readonly ref struct Companion<T>(Span<T> span) : ICompanion
    {
        private readonly Span<T> m_span = span;

        public void Swap(int index1, int index2) => SpanExtensions.Swap(m_span, index1, index2);
    }

    private readonly struct ComparerOrder<T, TComparer>(TComparer comparer) : IOrder<T>
        where TComparer : struct, IComparer<T>
    {
        public int Compare(ref T x, ref T y) => comparer.Compare(x, y);
    }

    private readonly struct ComparisonOrder<T>(Comparison<T> comparison) : IOrder<T>
    {
        public int Compare(ref T x, ref T y) => comparison(x, y);
    }

    private readonly struct RefOrder<T>(RefFunc<T, T, int> comparison) : IOrder<T>
    {
        public int Compare(ref T x, ref T y) => comparison(ref x, ref y);
    }

    private readonly struct ContextOrder<T, TContext>(TContext context, Func<TContext, T, T, int> comparison) : IOrder<T>
    {
        public int Compare(ref T x, ref T y) => comparison(context, x, y);
    }
}
