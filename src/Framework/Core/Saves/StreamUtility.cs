/*
 * Copies a stream while swapping byte sequences, even where one is split between two reads.
 * CopyWithReplacementAsync feeds single bytes into a list of held bytes that outlives each block,
 * and Release decides after each byte what may leave it. BeginsAny tells Release whether held
 * bytes could still grow into a sequence.
 */
using System.Buffers;
using System.Runtime.InteropServices;

namespace Tallbrook.Framework.Core;

public static class StreamUtility
{
    /// <summary>
    /// Copies the source to its end and replaces byte sequences on the way. Where two end at the same byte, the first
    /// in the list counts.
    /// </summary>
    public static async Task CopyWithReplacementAsync(
        Stream source, Stream destination, IReadOnlyList<(byte[] Search, byte[] Replacement)> byteReplacements, int bufferSize)
    {
        ArgumentNullException.ThrowIfNull(source);
        ArgumentNullException.ThrowIfNull(destination);
        ArgumentNullException.ThrowIfNull(byteReplacements);
        if (!source.CanRead || !destination.CanWrite)
            throw new InvalidOperationException("Streams must be readable and writable.");

        byte[] block = new byte[bufferSize];
        ArrayBufferWriter<byte> output = new();
        List<byte> held = [];
        for (int length = await source.ReadAsync(block); length > 0; length = await source.ReadAsync(block))
        {
            foreach (byte value in block.AsSpan(0, length))
            {
                held.Add(value);
                Release(held, byteReplacements, output);
            }

            await destination.WriteAsync(output.WrittenMemory);
            output.ResetWrittenCount();
        }

        // At the end of the source an unfinished beginning can't be completed, so it goes out
        // unchanged.
        await destination.WriteAsync(held.ToArray());
    }

    /// <summary>Puts out what can't be the beginning of a sequence any more.</summary>
    private static void Release(List<byte> held, IReadOnlyList<(byte[] Search, byte[] Replacement)> replacements, ArrayBufferWriter<byte> output)
    {
        // The span looks into the list's own memory, so the bytes must be written out before the
        // list is changed.
        ReadOnlySpan<byte> bytes = CollectionsMarshal.AsSpan(held);
        foreach ((byte[] search, byte[] replacement) in replacements)
        {
            if (!bytes.EndsWith(search))
                continue;
            output.Write(bytes[..^search.Length]);
            output.Write(replacement);
            held.Clear();
            return;
        }

        // Gives up bytes from the front until the rest begins a sequence. With the search "aab"
        // and the input "aaab", the third "a" releases one and keeps "aa", so the "b" completes
        // the match.
        int released = 0;
        while (released < held.Count && !BeginsAny(replacements, bytes[released..]))
            released++;
        output.Write(bytes[..released]);
        held.RemoveRange(0, released);
    }

    private static bool BeginsAny(IReadOnlyList<(byte[] Search, byte[] Replacement)> replacements, ReadOnlySpan<byte> bytes)
    {
        foreach ((byte[] search, _) in replacements)
        {
            if (search.AsSpan().StartsWith(bytes))
                return true;
        }

        return false;
    }
}
