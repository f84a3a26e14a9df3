using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>Where everybody sends his events. Nothing here throws.</summary>
public static class NorbelAnalytics
{
    public const string AnalyticsPrefix = "_ar_";
    public const string NULL_STR = "_null_";
    public const int NULL_INT = -999;
    public const float NULL_FLOAT = -999f;
    public const string NULL_DATE = "2022-01-01";

    private static Action<AnalyticsEvent>? s_beforeSend;

    /// <summary>Never raised: events can be sent as soon as the services run.</summary>
    [PublicAPI]
    public static event Action? OnInitialized
    {
        add { }
        remove { }
    }

    /// <summary>Subscribers may add parameters. They are forgotten when the engine ends.</summary>
    public static event Action<AnalyticsEvent>? OnBeforeSendEvent
    {
        add
        {
            s_beforeSend += value;
            StaticLifetimeUtility.RegisterDisposeCallback(static () => s_beforeSend = null);
        }

        remove => s_beforeSend -= value;
    }

    [PublicAPI]
    public static bool IsAnalyticsNull([NotNullWhen(false)] string? value) => value is null or "" or NULL_STR;

    /// <param name="save">Also notes in the save that the event happened, and at which level.</param>
    public static void SendEvent<T>(T evt, bool save = false)
        where T : AnalyticsEvent
    {
        try
        {
            s_beforeSend?.Invoke(evt);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("Error invoking OnBeforeSendEvent", exception));
        }

        try
        {
            AnalyticsManager.Instance.EnqueueEvent(evt);
            if (save)
                SaveEvent(evt, Variable.GetValue("Int_ActualLevelNumber", 0));
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("Error sending analytics event", exception));
        }
    }

    public static void SaveEvent(AnalyticsEvent evt, int level) => GlobalSave.WriteInt(KeyOf(evt), level);

    /// <param name="level">Where the event was saved; 0 if it never was, -1 if the save can't be read.</param>
    [PublicAPI]
    public static bool HasEvent(AnalyticsEvent evt, out int level)
    {
        try
        {
            string key = KeyOf(evt);
            bool isSaved = GlobalSave.HasKey(key);
            level = isSaved ? GlobalSave.ReadInt(key) : 0;
            return isSaved;
        }
        catch (Exception exception)
        {
            Log.ExceptionMainThread(new InvalidOperationException($"AnalyticsLocalCache: Failed to read event: {evt.event_name}", exception));
            level = -1;
            return false;
        }
    }

    private static string KeyOf(AnalyticsEvent evt) => AnalyticsPrefix + evt.event_name + evt.record_suffix;
}
