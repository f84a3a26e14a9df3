/*
 * Fetches a picture from the web either asynchronously or by blocking the caller, and both ways
 * end in Take, which turns the finished task into a texture or null. The callback overloads wrap
 * the others and also call back with null after a failure.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>Downloads a picture, each time anew. A failure is logged and gives null.</summary>
public sealed class ImageLoader
{
    public async Promise<Texture?> LoadImageAsync(string url)
    {
        Task<Func<Texture>> download = Web.GetPictureAsync(url);
        await download.WhenEnded();
        return Take(download, url);
    }

    public async Promise LoadImageAsync(string url, Action<Texture?>? callback)
    {
        Texture? texture = await LoadImageAsync(url);
        callback?.Invoke(texture);
    }

    /// <summary>Holds up the frame until the download has ended.</summary>
    public Texture? LoadImage(string url)
    {
        Task<Func<Texture>> download = Web.GetPictureAsync(url);
        // WaitAny, unlike Wait, doesn't rethrow the task's exception, so a failed download still
        // gets as far as Take.
        Task.WaitAny(download);
        return Take(download, url);
    }

    /// <inheritdoc cref="LoadImage(string)"/>
    [PublicAPI]
    public void LoadImage(string url, Action<Texture?>? callback)
    {
        Texture? texture = LoadImage(url);
        callback?.Invoke(texture);
    }

    private static Texture? Take(Task<Func<Texture>> download, string url)
    {
        // False for a faulted or cancelled task too. Result is a delegate, and calling it makes
        // the texture on the calling thread.
        if (download.IsCompletedSuccessfully)
            return download.Result();
        EngineLog.Error($"Failed to load image from {url}");
        return null;
    }
}
