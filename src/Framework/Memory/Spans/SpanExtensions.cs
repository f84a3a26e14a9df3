/*
 * Rearranges spans in place, gathers and sums their elements, and turns them into text. Swap
 * carries the shuffles here as well as the quicksort in this class. The shuffles for one and two
 * spans pass empty spans to the one for three.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Memory;

public static partial class SpanExtensions
{
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Swap<T>(this Span<T> span, int index1, int index2) =>
        (span[index1], span[index2]) = (span[index2], span[index1]);

    public static void Shuffle<T>(this Span<T> span) => Shuffle(span, default(Span<T>), default(Span<T>));

    /// <summary>Shuffles both spans alike.</summary>
    public static void Shuffle<T1, T2>(this Span<T1> span1, Span<T2> span2) => Shuffle(span1, span2, default(Span<T2>));

    /// <summary>Shuffles the three spans alike.</summary>
    public static void Shuffle<T1, T2, T3>(this Span<T1> span1, Span<T2> span2, Span<T3> span3)
    {
        for (int i = 0; i < span1.Length; i++)
        {
            // Picks a place from i on, so elements already drawn stay put. With 5 elements, i = 2
            // and a draw of 0.5, j is (int)3.5 = 3.
            int j = (int)(i + (RandomCache.NextDouble() * (span1.Length - i)));
            Swap(span1, i, j);
            // Empty stands for no companion. Any other companion must be at least as long as the
            // first span, or Swap throws.
            if (!span2.IsEmpty)
                Swap(span2, i, j);
            if (!span3.IsEmpty)
                Swap(span3, i, j);
        }
    }

    /// <summary>Moves every element to the left; what leaves at the front comes back at the end.</summary>
    public static void Rotate<T>(this Span<T> span, int offset)
    {
        if (span.IsEmpty)
            return;
        // The remainder keeps the offset's sign: -1 over 4 elements stays -1 and becomes 3, which
        // is one step to the right.
        int first = offset % span.Length;
        if (first < 0)
            first += span.Length;
        // Reversing both parts and then the whole exchanges the parts without a buffer: [1, 2, 3,
        // 4] by 1 becomes [1, 4, 3, 2], then [2, 3, 4, 1].
        span[..first].Reverse();
        span[first..].Reverse();
        span.Reverse();
    }

    public static void Fill<T>(this Span<T> span, int offset, int length, T value) => span.Slice(offset, length).Fill(value);

    /// <summary>Gathers the values at the given places.</summary>
    public static void IndexMany<T>(this ReadOnlySpan<T> values, ReadOnlySpan<int> indices, Span<T> result)
    {
        // The result needs at least as many elements as there are indices; what lies beyond them
        // stays as it was.
        for (int i = 0; i < indices.Length; i++)
            result[i] = values[indices[i]];
    }

    public static int Sum(this ReadOnlySpan<int> span)
    {
        int sum = 0;
        foreach (int value in span)
            sum += value;
        return sum;
    }

    /// <summary>The elements as text in braces.</summary>
    public static string Join<T>(this ReadOnlySpan<T> span, string separator)
    {
        StringBuilder sb = new("{", 4 * span.Length);
        for (int i = 0; i < span.Length; i++)
            sb.Append(CultureInfo.InvariantCulture, $"{(i == 0 ? "" : separator)}{span[i]}");
        return sb.Append('}').ToString();
    }
}
