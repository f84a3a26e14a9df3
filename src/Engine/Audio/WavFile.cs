/*
 * Write puts a fixed header before the raw samples, and Read takes the fields back from the same
 * byte offsets, so both must change together. Read checks only the data tag and the lengths, then
 * maps the samples from the file instead of copying them into an array.
 */
using System.Runtime.InteropServices;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Engine.Audio;

/// <summary>Keeps clips as plain 16-bit WAV files, which any player opens.</summary>
public static class WavFile
{
    private const int HeaderLength = 44;
    private const short Pcm = 1;

    public static void Write(Stream stream, AudioClip clip)
    {
        using BinaryWriter writer = new(stream, System.Text.Encoding.ASCII, leaveOpen: true);
        ReadOnlySpan<byte> samples = MemoryMarshal.AsBytes(clip.Samples);
        int frameLength = clip.Channels * sizeof(short);
        writer.Write("RIFF"u8);
        // Counts all that follows the first eight bytes: 1000 bytes of samples give 1036.
        writer.Write(HeaderLength - 8 + samples.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write(Pcm);
        // The casts set how many bytes are written; without them the later fields would shift.
        writer.Write((short)clip.Channels);
        writer.Write(clip.SampleRate);
        writer.Write(clip.SampleRate * frameLength);
        writer.Write((short)frameLength);
        writer.Write((short)(8 * sizeof(short)));
        writer.Write("data"u8);
        writer.Write(samples.Length);
        writer.Write(samples);
    }

    /// <summary>Reads what <see cref="Write"/> wrote, not every kind of WAV file.</summary>
    /// <exception cref="InvalidDataException">The file is another one.</exception>
    public static AudioClip Read(string name, string path)
    {
        using FileStream file = PatientFile.OpenRead(path);
        Span<byte> header = stackalloc byte[HeaderLength];
        // A file shorter than the header fails here with the documented exception. The length must
        // match exactly, so a truncated file or one with further chunks after the samples is
        // refused too.
        if (file.ReadAtLeast(header, HeaderLength, throwOnEndOfStream: false) < HeaderLength
            || !header[36..40].SequenceEqual("data"u8)
            || BitConverter.ToInt32(header[40..]) != file.Length - HeaderLength)
            throw new InvalidDataException("It is no sound that the content builder made.");
        // The mapping outlives the stream, which closes on return.
        return new AudioClip(
            name,
            new MappedSamples(file, HeaderLength).Memory,
            channels: BitConverter.ToInt16(header[22..]),
            sampleRate: BitConverter.ToInt32(header[24..]));
    }
}
