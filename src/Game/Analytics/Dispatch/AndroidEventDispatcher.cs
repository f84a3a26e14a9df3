/*
 * Puts analytics events on disk first, so that sending them does not depend on the moment they
 * occur. Dispatch writes each event to a file in the queue directory and tries again if the file
 * does not appear. A routine started after the start events hands the whole directory to the
 * worker again and again, and Flush asks for one more such round. Single files and direct posts
 * can also be sent past this cycle.
 */
using System.Collections;
using System.Text;
using JetBrains.Annotations;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>Writes every event into a file of its own and leaves the delivery to the <see cref="IAnalyticsWorker"/>.</summary>
public sealed class AndroidEventDispatcher : EventDispatcher
{
    /// <summary>Events without a channel of their own take turns on those below this.</summary>
    public const int MaxChannel = 4;

    /// <summary>
    /// Turns give out 0 to 3, so the numbers from here on are used only by events that name them.
    /// </summary>
    public const int CustomChannelsStart = 64;
    public const int CustomChannel1 = 64;
    public const int CustomChannel2 = 65;
    public const int CustomChannel3 = 66;
    public const int CustomChannel4 = 67;
    public const int CustomChannel5 = 68;
    public const int CustomChannel6 = 69;
    public const int CustomChannel7 = 70;
    public const int CustomChannel8 = 71;
    public const int CustomChannel9 = 72;
    public const int CustomChannel10 = 73;

    /// <summary>
    /// Counted after the first attempt, so there are up to eleven, with two seconds before each
    /// repeat.
    /// </summary>
    private const int MostRetries = 10;
    private const float RetrySeconds = 2f;
    private const float FlushSeconds = 2f;

    /// <summary>
    /// The waits after the first and second round; the last value then holds for all later ones.
    /// </summary>
    private static readonly int[] s_scheduleSeconds = [15, 10, 180];
    /// <summary>
    /// Without a byte order mark, so that a file starts with the record itself.
    /// </summary>
    private static readonly UTF8Encoding s_encoding = new(encoderShouldEmitUTF8Identifier: false);

    private readonly string m_directory;
    private readonly string m_deviceId = CommonAnalyticsValues.DeviceId;
    /// <summary>
    /// Sent as it stands until the listener in the constructor receives a token.
    /// </summary>
    private string m_idToken = "not_set";
    private int m_nextChannel;

    public AndroidEventDispatcher(AnalyticsManager manager)
        : base(manager)
    {
        // CreateDirectory accepts a directory that exists, so files left from an earlier run stay
        // in the queue.
        m_directory = Directory.CreateDirectory(Path.Combine(manager.GetRootDirectory(), "DispatchQueue")).FullName;
        Config.AddListener<string>(CollectorProtocol.IdTokenKey, token => m_idToken = token);
    }

    /// <summary>
    /// Looked up at each use, so a worker registered later is found. Without one the calls do
    /// nothing and the files stay where they are.
    /// </summary>
    private static IAnalyticsWorker? Worker => DI.TryResolve<IAnalyticsWorker>(out IAnalyticsWorker? worker) ? worker : null;

    public override async Promise Dispatch(AnalyticsEvent baseEvt, SerializedEvent evt)
    {
        string path = Path.Combine(m_directory, AnalyticsManager.GetEventFileName(evt));
        bool isSaved = await SaveAsync(evt, path);
        for (int tries = 0; !isSaved && tries < MostRetries; tries++)
        {
            await Promise.Wait(RetrySeconds);
            // The file may have turned up during the wait; looking first avoids writing it twice.
            isSaved = File.Exists(path) || await SaveAsync(evt, path);
        }

        if (!isSaved)
            Report($"AndroidEventDispatcher: Failed to save event file: {path} after {MostRetries} tries.");
        // Released last, saved or not, because each attempt reads the content again. The event's
        // content must not be used after this.
        Manager.StringBuilderPool.TryRelease(evt.Content);
    }

    public override void OnAfterSendStartEvents() => Manager.HelperBehaviour.StartRoutine(ScheduleAgainAndAgain());

    /// <summary>
    /// Returns at once; the worker is called two seconds later.
    /// </summary>
    public override void Flush() => SchedulePeriodicWorkDelayedAsync(FlushSeconds).Forget();

    public async Promise SchedulePeriodicWorkDelayedAsync(float delay)
    {
        await Promise.Wait(delay);
        SchedulePeriodicWork();
    }

    public void SchedulePeriodicWork()
    {
        Log.Message("Scheduling analytics flush.");
        try
        {
            // An exception here is reported and goes no further. Otherwise it would end the
            // routine that calls this method, and with it all later rounds.
            Worker?.Schedule(m_directory, AnalyticsManager.RemoteURL, m_idToken);
        }
        catch (Exception exception)
        {
            Report("AndroidDispatcher: Failed to call PeriodicWorkUtility.", exception);
        }
    }

    /// <summary>Hands one file to the worker without waiting for its next round.</summary>
    [PublicAPI]
    public void DispatchEventNative(AnalyticsEvent baseEvt, string filePath, string eventName) =>
        Worker?.Dispatch(GetChannel(baseEvt), AnalyticsManager.RemoteURL, m_deviceId, m_idToken, filePath, eventName);

    /// <summary>
    /// A channel of the event's own, 0 included, wins and uses up no turn. The others get 0, 1, 2,
    /// 3 and then 0 again: the tuple reads the old m_nextChannel before it stores the next.
    /// </summary>
    public int GetChannel(AnalyticsEvent baseEvt)
    {
        if (baseEvt.AndroidDispatchChannel >= 0)
            return baseEvt.AndroidDispatchChannel;
        (int channel, m_nextChannel) = (m_nextChannel, (m_nextChannel + 1) % MaxChannel);
        return channel;
    }

    /// <summary>Posts the record once, past the worker.</summary>
    [PublicAPI]
    public void SendUnityWebRequest(SerializedEvent evt) =>
        CollectorProtocol.CreateRequest(AnalyticsManager.RemoteURL, evt.GetContentAsString() ?? "", m_idToken).Send(answer =>
        {
            // A failure is only logged; nothing is written to the queue or sent again.
            if (!answer.Success)
                Report($"AndroidDispatcher: Failed to send event: ({answer.ResponseCode}), {evt.EventName}, {answer.ResponseText} | {answer.ResponseError}");
        });

    private static void Report(string message, Exception? cause = null) => Log.Exception(new InvalidOperationException($"AnalyticsManager.{message}", cause));

    /// <returns>Whether the file is there two frames later.</returns>
    private static async Promise<bool> SaveAsync(SerializedEvent evt, string path)
    {
        try
        {
            // A blank record throws inside the try, so it is reported like a failed write and no
            // file is created for it. Exceptions of other kinds than those caught below pass on to
            // Dispatch.
            string? record = evt.GetContentAsString();
            await FileUtility.WriteAllTextAsync(
                path, string.IsNullOrWhiteSpace(record) ? throw new InvalidDataException("Serialized event content is null or empty.") : record, s_encoding);
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Report("AndroidEventDispatcher: Failed to save event.", exception);
        }

        await Promise.WaitFrames(2);
        // The file itself decides, not whether the write threw.
        return File.Exists(path);
    }

    private IEnumerator ScheduleAgainAndAgain()
    {
        // The round stops at the last index: 0, 1, 2, 2 and so on. The worker is thus called at
        // once, then after 15, 10 and 180 seconds, and every 180 from there.
        for (int round = 0; ; round = Math.Min(round + 1, s_scheduleSeconds.Length - 1))
        {
            SchedulePeriodicWork();
            // The end is fixed when the wait begins, and the routine yields each frame until real
            // time has reached it.
            for (double end = RealTime.Now + s_scheduleSeconds[round]; RealTime.IsBefore(end);)
                yield return null;
        }
    }
}
