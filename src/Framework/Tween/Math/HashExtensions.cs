namespace Tallbrook.Framework.Tween;

/// <summary>The sizes of hash containers.</summary>
public static class HashExtensions
{
    /// <summary>Ascending, each a little above twice the one before.</summary>
    public static ReadOnlySpan<int> Primes =>
        [3, 7, 17, 37, 79, 163, 331, 673, 1361, 2729, 5471, 10949, 21911, 43853, 87719];

    /// <summary>The first of <see cref="Primes"/> that is at least the size.</summary>
    public static int GetLargerPrimeSize(int size)
    {
        foreach (int prime in Primes)
        {
            if (prime >= size)
                return prime;
        }

        throw new ArgumentOutOfRangeException(nameof(size), $"Size cannot be larger than {Primes[^1]}");
    }
}
