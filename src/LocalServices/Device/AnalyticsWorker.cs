using Tallbrook.Analytics;
using Tallbrook.Engine.Platform;

namespace Tallbrook.LocalServices;

/// <summary>Does on a thread what a phone's background work would do: it posts the waiting records, the oldest first.</summary>
public sealed class AnalyticsWorker : IAnalyticsWorker, IDisposable
{
    /// <summary>Older ones go, or the folder would grow for ever while nobody collects.</summary>
    public const int MostFiles = 2000;

    private readonly CancellationTokenSource m_end = new();
    private Task m_work = Task.CompletedTask;

    /// <summary>The game looks whether a new file is there, and writes it again if it is gone already.</summary>
    public TimeSpan LeastAge { get; init; } = TimeSpan.FromSeconds(5);

    /// <summary>Ends when all that was asked for so far is done.</summary>
    public Task Work => m_work;

    public void Schedule(string folder, string url, string idToken) => Enqueue(async () =>
    {
        // Names end in the event's number, which decides where the disk's clock is too coarse.
        FileInfo[] files = [.. new DirectoryInfo(folder).GetFiles(AnalyticsManager.CacheFileExtensionRegex)
            .OrderBy(file => file.LastWriteTimeUtc).ThenBy(file => file.Name[(file.Name.LastIndexOf('_') + 1)..], StringComparer.Ordinal)];
        foreach (FileInfo file in files.SkipLast(MostFiles))
            file.Delete();
        foreach (FileInfo file in files.TakeLast(MostFiles))
        {
            if (!await DeliverAsync(file, url, idToken))
                return;
        }
    });

    public void Dispatch(int channel, string url, string deviceId, string idToken, string filePath, string eventName) =>
        Enqueue(() => DeliverAsync(new FileInfo(filePath), url, idToken));

    public void Dispose()
    {
        m_end.Cancel();
        m_work.Wait();
    }

    private void Enqueue(Func<Task> job) => m_work = m_work.ContinueWith(_ => RunAsync(job), TaskScheduler.Default).Unwrap();

    private async Task RunAsync(Func<Task> job)
    {
        try
        {
            m_end.Token.ThrowIfCancellationRequested();
            await job();
        }
        catch (OperationCanceledException)
        {
            // The files wait for the next start.
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The waiting analytics can't be read: {exception.Message}");
        }
    }

    /// <returns>Whether the collector has answered for it.</returns>
    private async Task<bool> DeliverAsync(FileInfo file, string url, string idToken)
    {
        if (url.Length == 0)
            return false;
        // Files bear the machine's time, not the game's.
        TimeSpan untilOldEnough = file.LastWriteTimeUtc + LeastAge - TimeProvider.System.GetUtcNow().UtcDateTime;
        await Task.Delay(TimeSpan.FromTicks(Math.Clamp(untilOldEnough.Ticks, 0, LeastAge.Ticks)), m_end.Token);
        using WebRequest request = CollectorProtocol.CreateRequest(url, await File.ReadAllTextAsync(file.FullName), idToken);
        RequestResult answer = await request.SendAsync(m_end.Token);
        if (CollectorProtocol.Judge(answer) == CollectorVerdict.Failed)
        {
            EngineLog.Info($"The collector doesn't take {file.Name} now: {answer.ResponseError}");
            return false;
        }

        file.Delete();
        return true;
    }
}
