using StbImageSharp;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Platform;

/// <summary>Fetches from addresses that others have named, so within limits. The tasks need no frames to end.</summary>
public static class Web
{
    private const int MostBytes = 5 * 1024 * 1024;
    private const int LongestSide = 2048;

    private static readonly HttpClient s_client = new(new SocketsHttpHandler { Proxy = new OutwardProxy() })
    {
        Timeout = TimeSpan.FromSeconds(30),
        MaxResponseContentBufferSize = MostBytes,
    };

    public static Task<string> GetTextAsync(string url) => Task.Run(() => s_client.GetStringAsync(Check(url)));

    /// <returns>What makes the texture, to be called on the main thread.</returns>
    public static Task<Func<Texture>> GetPictureAsync(string url) => Task.Run<Func<Texture>>(async () =>
    {
        ImageResult picture = Decode(await s_client.GetByteArrayAsync(Check(url)));
        return () => new Texture(url, picture.Width, picture.Height, picture.Data);
    });

    private static Uri Check(string url) => Uri.TryCreate(url, UriKind.Absolute, out Uri? address) && address.Scheme is "http" or "https"
        ? address
        : throw new ArgumentException($"{url} is no address on the web.", nameof(url));

    private static ImageResult Decode(byte[] file)
    {
        if (ImageInfo.FromStream(new PictureStream(file)) is not { Width: > 0 and <= LongestSide, Height: > 0 and <= LongestSide })
            throw new InvalidDataException($"That is no picture of up to {LongestSide} pixels a side.");
        StbImage.stbi_set_flip_vertically_on_load(1);
        return ImageResult.FromStream(new PictureStream(file), ColorComponents.RedGreenBlueAlpha);
    }

    /// <summary>Can't be left behind its end, where the decoder would look for the end of a broken picture for ever.</summary>
    private sealed class PictureStream(byte[] file) : MemoryStream(file, writable: false)
    {
        public override long Seek(long offset, SeekOrigin loc) => Position = Math.Clamp(base.Seek(0, loc) + offset, 0, Length);
    }
}
