using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>A picture of straight-alpha RGBA bytes, rows from the bottom up. The device uploads it at its first use.</summary>
public class Texture : EngineObject
{
    /// <summary>One white texel, for whatever is coloured by its vertices alone.</summary>
    public static readonly Texture White = new("white", 1, 1, [255, 255, 255, 255]);

    private readonly Action<Span<byte>>? m_read;
    private Task<PixelMemory>? m_reading;
    private TaskCompletionSource? m_arrival;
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
    /// <param name="read">Fills in the picture and after it the smaller copies of <see cref="GetLevels"/>, if it has them, on any thread.</param>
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

    /// <summary>Whether the picture is read together with its smaller copies. Otherwise the device makes them when it needs them.</summary>
    internal bool HasSmallerCopies { get; init; } = true;

    /// <summary>Whether <see cref="Display.Prepare(Texture)"/> heeds the picture; where nobody looks, it would be in vain.</summary>
    internal bool ReadsAhead { get; init; }

    /// <summary>Whether the picture couldn't be read when it was last tried, and is empty.</summary>
    internal bool IsMissing { get; private set; }

    /// <summary>The uploaded picture, kept by the device that uploaded it.</summary>
    internal IDisposable? DeviceCopy { get; set; }

    /// <summary>Whether <see cref="Unload"/> does anything.</summary>
    internal bool CanBeReadAgain => m_read is not null && Version == 0;

    /// <summary>The frame of the <see cref="TextureMemory"/> in which the picture was last drawn, or in which it is needed at the latest.</summary>
    internal int LastUse { get; set; }

    /// <summary>Whether the picture takes memory, if only while it is being read.</summary>
    internal bool IsLoaded => m_reading is not null || DeviceCopy is not null;

    /// <summary>Of the picture and the smaller copies that are read with it.</summary>
    internal int ByteCount => field > 0
        ? field
        : field = GetLevels(Width, Height).Take(HasSmallerCopies ? int.MaxValue : 1).Sum(static level => level.Width * level.Height * 4);

    /// <summary>The sizes of the picture and its smaller copies, each half as large as the one before, down to one texel.</summary>
    internal static IEnumerable<(int Width, int Height)> GetLevels(int width, int height)
    {
        yield return (width, height);
        while (width > 1 || height > 1)
            yield return (width, height) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
    }

    public void MarkChanged() => Version++;

    /// <summary>Whether the pixels have been read, or needn't be.</summary>
    internal bool IsRead => m_reading is not { IsCompleted: false };

    /// <summary>Done when the device has the picture, or at once if nobody has asked for it.</summary>
    internal Task Arrival => m_arrival?.Task ?? Task.CompletedTask;

    /// <summary>Begins to read the pixels in the background, if they are still to be read. <see cref="Arrive"/> ends that.</summary>
    internal bool TryBeginReading()
    {
        if (!ReadsAhead || IsLoaded || m_pixels is not null)
            return false;
        m_arrival = new TaskCompletionSource();
        m_reading = Task.Run(Read);
        return true;
    }

    /// <summary>Gives the picture to the device, for which it waits if need be.</summary>
    internal void Arrive(IGraphicsDevice device)
    {
        try
        {
            m_reading?.Wait();
            device.Upload(this);
            m_arrival!.SetResult();
        }
        catch (Exception exception)
        {
            m_arrival!.SetException(exception);
        }
    }

    /// <summary>Frees all memory of a picture that can be read again, unless it is just coming. Whoever still draws it makes that happen.</summary>
    internal void Unload()
    {
        if (!CanBeReadAgain || !Arrival.IsCompleted)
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
        try
        {
            m_read!(memory.Bytes);
            IsMissing = false;
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new IOException($"The picture {Name} can't be read", exception));
            memory.Bytes.Clear();
            IsMissing = true;
        }

        return memory;
    }

    private void DropDeviceCopy()
    {
        DeviceCopy?.Dispose();
        DeviceCopy = null;
    }
}
