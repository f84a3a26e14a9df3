using System.Buffers;
using System.Text;
using System.Text.Json;

namespace Tallbrook.Framework.Core;

/// <summary>Hands out one JSON writer at a time that writes into a string.</summary>
public static class JsonWriterUtility
{
    private static (Utf8JsonWriter Writer, ArrayBufferWriter<byte> Buffer)? s_open;

    /// <summary>Takes the place of a writer that is still out.</summary>
    public static Utf8JsonWriter GetWriter()
    {
        ArrayBufferWriter<byte> buffer = new();
        s_open = (new Utf8JsonWriter(buffer), buffer);
        return s_open.Value.Writer;
    }

    /// <exception cref="InvalidOperationException">No writer is out.</exception>
    public static string GetStringAndRelease()
    {
        (Utf8JsonWriter writer, ArrayBufferWriter<byte> buffer) = s_open ?? throw new InvalidOperationException("No JSON writer is out.");
        s_open = null;
        writer.Dispose();
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }
}
