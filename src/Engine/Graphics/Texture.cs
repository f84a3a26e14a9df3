using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>A picture of straight-alpha RGBA bytes, rows from the bottom up. The device uploads it at its first use.</summary>
public class Texture : EngineObject
{
    /// <summary>One white texel, for whatever is coloured by its vertices alone.</summary>
    public static readonly Texture White = new("white", 1, 1, [255, 255, 255, 255]);

    private readonly Action<Span<byte>>? m_read;
    private Task<PixelMemory>? m_reading;
    private byte[]? m_pixels;

    public Texture(string name, int width, int height, byte[] pixels, TextureFilter filter = TextureFilter.Smooth, bool isRepeating = false)
    {
        if (pixels.Length != width * height * 4)
            throw new ArgumentException($"{width} x {height} pixels need {width * height * 4} bytes, not {pixels.Length}.", nameof(pixels));
        Name = name;
        Width = width;
        Height = height;
        m_pixels = pixels;
        Filter = filter;
        IsRepeating = isRepeating;
    }

    /// <summary>A picture that is read when somebody needs its pixels, which may never be.</summary>
    /// <param name="read">Fills in the picture and after it the smaller copies of <see cref="GetLevels"/>, on any thread.</param>
    public Texture(string name, int width, int height, Action<Span<byte>> read, TextureFilter filter = TextureFilter.Smooth)
    {
        Name = name;
        Width = width;
        Height = height;
        m_read = read;
        Filter = filter;
    }

    /// <summary>A picture that only the device knows.</summary>
    private protected Texture(string name, int width, int height)
    {
        Name = name;
        Width = width;
        Height = height;
        m_pixels = [];
    }

    public int Width { get; }

    public int Height { get; }

    public TextureFilter Filter { get; }

    public bool IsRepeating { get; }

    /// <summary>Write here and call <see cref="MarkChanged"/> to change the picture.</summary>
    public byte[] Pixels => m_pixels ??= PixelsToUpload.ToArray();

    /// <summary>Valid until <see cref="ForgetPixels"/>.</summary>
    internal ReadOnlySpan<byte> PixelsToUpload => m_pixels ?? (m_reading ??= Task.FromResult(Read())).GetAwaiter().GetResult().Bytes;

    /// <summary>Grows with every change of the pixels.</summary>
    internal int Version { get; private set; }

    /// <summary>Whether <see cref="ReadAhead"/> is heeded; where nobody looks, it would be in vain.</summary>
    internal bool ReadsAhead { get; init; }

    /// <summary>The uploaded picture, kept by the device that uploaded it.</summary>
    internal IDisposable? DeviceCopy { get; set; }

    /// <summary>Whether <see cref="Unload"/> does anything.</summary>
    internal bool CanBeReadAgain => m_read is not null && Version == 0;

    /// <summary>When the picture was last drawn, by the count of the <see cref="TextureMemory"/>.</summary>
    internal int LastDraw { get; set; }

    /// <summary>Whether the picture takes memory, if only while it is being read.</summary>
    internal bool IsLoaded => m_reading is not null || DeviceCopy is not null;

    /// <summary>Of the picture and its smaller copies.</summary>
    internal int ByteCount => GetLevels(Width, Height).Sum(static level => level.Width * level.Height * 4);

    /// <summary>The sizes of the picture and its smaller copies, each half as large as the one before, down to one texel.</summary>
    internal static IEnumerable<(int Width, int Height)> GetLevels(int width, int height)
    {
        yield return (width, height);
        while (width > 1 || height > 1)
            yield return (width, height) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
    }

    public void MarkChanged() => Version++;

    /// <summary>Begins to read the pixels in the background, if they are still to be read.</summary>
    public Task Prepare() => m_pixels is null && DeviceCopy is null ? m_reading ??= Task.Run(Read) : Task.CompletedTask;

    /// <summary>Tells that the picture may soon be drawn, so that the frame won't have to wait for its file.</summary>
    public void ReadAhead()
    {
        if (ReadsAhead)
            _ = Prepare();
    }

    /// <summary>Frees all memory of a picture that can be read again. Whoever still draws it makes that happen.</summary>
    internal void Unload()
    {
        if (!CanBeReadAgain)
            return;
        ForgetPixels();
        DropDeviceCopy();
    }

    /// <summary>Gives the memory of pixels back that can be read again, once the device has its copy.</summary>
    internal void ForgetPixels()
    {
        if (!CanBeReadAgain)
            return;
        m_reading?.ContinueWith(
            static read => read.Result.Dispose(),
            CancellationToken.None,
            TaskContinuationOptions.OnlyOnRanToCompletion | TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default);
        m_pixels = null;
        m_reading = null;
    }

    private protected override void Dismantle() => DropDeviceCopy();

    private PixelMemory Read()
    {
        PixelMemory memory = new(ByteCount);
        m_read!(memory.Bytes);
        return memory;
    }

    private void DropDeviceCopy()
    {
        DeviceCopy?.Dispose();
        DeviceCopy = null;
    }
}
