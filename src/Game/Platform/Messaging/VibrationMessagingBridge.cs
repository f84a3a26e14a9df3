/*
 * Subscribes to three message types and turns each payload into a vibration or a haptic timeline.
 * Initialize registers them through Listen, which fills a new object from the payload and hands it
 * to a play method. PlayVibration and PlayExhaustively cap numbers from the message first, while a
 * single render goes straight to HapticPlayer.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Asks for one render to be played many times at once.</summary>
[Designer]
public sealed class ExhaustiveHapticMessage
{
    public HapticTimelineRender? Render { get; set; }

    public int Count { get; set; }
}

/// <summary>Lets a designer feel on the device what a tool on the desk sends.</summary>
public static class VibrationMessagingBridge
{
    private const int MostPlays = 100;
    private const string TimelineFailure = "Failed to play haptic timeline: ";

    private static bool s_isRegistered;

    public static void Initialize()
    {
        if (s_isRegistered)
            return;
        s_isRegistered = true;
        // Clears the flag when statics are disposed, so that the next Initialize subscribes again
        // instead of returning early.
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_isRegistered = false);
        Listen<VibrationPreset>("PlayVibration", "Failed to play vibration: ", PlayVibration);
        Listen<HapticTimelineRender>("PlayHapticTimeline", TimelineFailure, HapticPlayer.PlayRender);
        Listen<ExhaustiveHapticMessage>("PlayHapticTimelineExhaustive", TimelineFailure, PlayExhaustively);
    }

    private static void Listen<T>(string type, string failure, Action<T> play)
        where T : class, new() => MessagingClient.Instance.On(type, message =>
    {
        EngineLog.Info($"{type} message received");
        try
        {
            T payload = new();
            // A missing payload is read as empty text. What Fill or play throws is logged behind
            // the failure text and doesn't reach the messaging client.
            EngineHost.Current.Data.Fill(payload, message.Payload ?? "", type);
            play(payload);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException(failure + exception.Message, exception));
        }
    });

    private static void PlayVibration(VibrationPreset preset)
    {
        preset.CopyFrom = null;
        preset.FixedCount = Math.Min(preset.FixedCount, MostPlays);
        preset.IntervalCurveDefaultDurationMs = Math.Min(preset.IntervalCurveDefaultDurationMs, HapticPlayer.LongestStepMs);
        NorbelVibration.Vibrate(preset);
    }

    private static void PlayExhaustively(ExhaustiveHapticMessage message)
    {
        // A count of 250 plays 100 times; zero or less plays nothing.
        int count = Math.Min(message.Count, MostPlays);
        EngineLog.Info($"Playing haptic timeline {count} times");
        for (int i = 0; i < count; i++)
            HapticPlayer.PlayRender(message.Render);
    }
}
