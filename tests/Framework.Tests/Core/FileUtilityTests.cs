/*
 * Checks helpers for files and streams: writing text in the background, packing bytes, and
 * replacing byte sequences while copying. Each test compares the resulting bytes, or the error
 * that is logged or thrown.
 */
using System.Text;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class FileUtilityTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Texts_are_written_in_the_background_and_failures_logged()
    {
        string path = Path.Combine(m_host.Platform.DataFolder, "event.txt");
        int written = 0;
        FileUtility.WriteAllTextAsync(path, "é", Encoding.UTF8).ContinueWithOnMainThread(() => written++);
        // The target is a folder, so this write fails. Its continuation runs all the same, and the
        // failure shows only in the log.
        FileUtility.WriteAllTextAsync(m_host.Platform.DataFolder, "é", Encoding.UTF8).ContinueWithOnMainThread(() => written++);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            // Continuations for the main thread run only while the host steps, so the wait has to
            // drive frames itself. It gives up after ten seconds.
            m_host.Step();
            return written == 2;
        }, TimeSpan.FromSeconds(10)));
        // Encoding.UTF8 puts its three-byte mark EF BB BF first; C3 A9 is the é.
        Assert.Equal([0xEF, 0xBB, 0xBF, 0xC3, 0xA9], File.ReadAllBytes(path));
        Assert.Equal($"Failed to write text to file: {m_host.Platform.DataFolder}", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void Packed_bytes_come_back_up_to_the_allowed_length()
    {
        byte[] bytes = new byte[100_000];
        Assert.Equal(bytes, CompressionUtility.Decompress(CompressionUtility.Compress(bytes)));
        Assert.Empty(CompressionUtility.Decompress(CompressionUtility.Compress([])));
        // The limit applies to the unpacked length, here one byte short of 100,000.
        Assert.Throws<InvalidDataException>(() => CompressionUtility.Decompress(CompressionUtility.Compress(bytes), maxLength: 99_999));
        Assert.Throws<InvalidDataException>(() => CompressionUtility.Decompress([1, 2, 3]));
    }

    [Theory]
    [InlineData("ACA", "BBCBB")]
    [InlineData("xaabay", "x!y")]
    [InlineData("aab", "aab")]
    [InlineData("", "")]
    public async Task Whole_sequences_are_replaced_on_the_way(string text, string expected)
    {
        using MemoryStream source = new(Encoding.ASCII.GetBytes(text));
        using MemoryStream destination = new();
        // In "xaabay" the sequence aaba begins at the second a-free boundary after x and becomes
        // "!". The "aab" that ends too early is only the beginning of a match and must still be
        // written out unchanged.
        await StreamUtility.CopyWithReplacementAsync(source, destination, [("A"u8.ToArray(), "BB"u8.ToArray()), ("aaba"u8.ToArray(), "!"u8.ToArray())], 2);
        Assert.Equal(expected, Encoding.ASCII.GetString(destination.ToArray()));
    }
}
