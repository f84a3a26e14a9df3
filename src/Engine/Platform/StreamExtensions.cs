namespace Tallbrook.Engine.Platform;

public static class StreamExtensions
{
    /// <summary>Reads what others have made: it may be longer than memory allows, or have no end.</summary>
    /// <exception cref="InvalidDataException">It is longer than allowed.</exception>
    public static byte[] ReadToEnd(this Stream source, int maxLength)
    {
        using MemoryStream content = new();
        byte[] block = new byte[16384];
        for (int length = source.Read(block); length > 0; length = source.Read(block))
        {
            if (content.Length + length > maxLength)
                throw new InvalidDataException($"The content is longer than {maxLength} bytes.");
            content.Write(block, 0, length);
        }

        return content.ToArray();
    }
}
