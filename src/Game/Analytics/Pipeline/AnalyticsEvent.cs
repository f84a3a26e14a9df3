using System.Diagnostics.CodeAnalysis;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>Something that the game reports about itself. Its fields bear the names that they have in the record.</summary>
public abstract class AnalyticsEvent : IDisposable
{
    /// <summary>An event that is to be sent again clears this, and sets it before it is disposed for good.</summary>
    public bool DisposeOnSend = true;

    /// <summary>The record is a sample from which a schema is made.</summary>
    public bool MetaWrite;

    /// <summary>Tells apart the saved records of events with the same name.</summary>
    public string record_suffix = "";

    public string? local_event_id;
    public string? event_id;
    public string? session_id;
    public string? device_id;
    public string? install_id;
    public long timestamp;
    public long local_timestamp;
    public string? date;
    public string? user_id;
    public string? app_version;
    public string? app_build_number;
    public string? platform;
    public int is_editor;
    public string? prev_event_id;
    public long prev_timestamp;
    public string? unity_version;
    public string? country;
    public List<EventParameter>? common_parameters;

    private bool m_isValid = true;

    /// <summary>A deriving class has its field initialisers behind it by now, but not its constructor's body.</summary>
    protected AnalyticsEvent() => InitializeFixedParameters();

    [SuppressMessage("Style", "IDE1006", Justification = "Named as in the record.")]
    public abstract string event_name { get; }

    /// <summary>The name under which outside services get the event; without one they don't.</summary>
    public virtual string? ThirdPartyEventName => event_name;

    public virtual bool SendToThirdParty => true;

    public virtual bool HighPriority => false;

    /// <summary>-1 leaves the choice to the dispatcher.</summary>
    public virtual int AndroidDispatchChannel => -1;

    public static implicit operator bool([NotNullWhen(true)] AnalyticsEvent? evt) => evt is not null;

    public virtual void Dispose()
    {
        if (!DisposeOnSend)
            return;
        m_isValid = false;
        Pool<List<EventParameter>>.Shared.TryRelease(common_parameters);
        common_parameters = null;
    }

    /// <summary>A parameter with the same key is replaced where it stands.</summary>
    public void AddParameter(EventParameter parameter)
    {
        if (common_parameters is null)
        {
            common_parameters = Pool<List<EventParameter>>.Shared.Get();
            common_parameters.Clear();
        }

        int index = common_parameters.IndexOf(parameter);
        if (index < 0)
            common_parameters.Add(parameter);
        else
            common_parameters[index] = parameter;
    }

    /// <summary>Makes this the session's next event.</summary>
    public void UpdateTimestamps()
    {
        session_id = CommonAnalyticsValues.SessionId;
        prev_event_id = CommonAnalyticsValues.PrevEventId;
        local_event_id = CommonAnalyticsValues.LocalEventId;
        event_id = CommonAnalyticsValues.EventId;
        prev_timestamp = CommonAnalyticsValues.PrevTimestamp;
        timestamp = CommonAnalyticsValues.Timestamp;
        local_timestamp = CommonAnalyticsValues.LocalTimestamp;
        date = CommonAnalyticsValues.Date;
    }

    public virtual void PrepareForMetaWrite() => MetaWrite = true;

    /// <summary>Writes the members of the record; the writer is inside its object.</summary>
    public virtual void WriteTo(JsonWriter writer)
    {
        if (!m_isValid)
        {
            Log.Exception(new InvalidOperationException($"AnalyticsEvent {event_name} is not valid."));
            return;
        }

        writer.WriteKeyValue("event_name", event_name);
        writer.WriteKeyValue("event_id", event_id);
        writer.WriteKeyValue("session_id", session_id);
        writer.WriteKeyValue("install_id", install_id);
        writer.WriteKeyValue("device_id", device_id);
        writer.WriteKeyValue("user_id", user_id);
        writer.WriteKeyValue("timestamp", timestamp);
        writer.WriteKeyValue("local_timestamp", local_timestamp);
        writer.WriteKeyValue("date", date);
        writer.WriteKeyValue("app_version", app_version);
        writer.WriteKeyValue("app_build_number", app_build_number);
        writer.WriteKeyValue("platform", platform);
        if (platform == CommonAnalyticsValues.EditorPlatform)
            writer.WriteKeyValue("is_editor", is_editor);
        if (MetaWrite)
        {
            writer.WriteKeyValue("unity_version", unity_version);
            writer.WriteKeyValue("prev_event_id", prev_event_id);
            writer.WriteKeyValue("prev_timestamp", prev_timestamp);
            writer.WriteKeyValue("country", NorbelAnalytics.NULL_STR);
        }

        writer.WriteStartParameters("parameters");
        WriteParametersTo(writer);
        writer.WriteEndParameters();
        WriteAdditionalParametersTo(writer);
    }

    /// <summary>Adds what outside services get besides the ids.</summary>
    public virtual void GetThirdPartyParams(List<KeyValuePair<string, string>> parameters)
    {
    }

    protected virtual void InitializeFixedParameters()
    {
        event_id = prev_event_id = NorbelAnalytics.NULL_STR;
        device_id = CommonAnalyticsValues.DeviceId;
        session_id = CommonAnalyticsValues.SessionId;
        app_version = CommonAnalyticsValues.AppVersion;
        app_build_number = CommonAnalyticsValues.BuildNumber;
        unity_version = CommonAnalyticsValues.UnityVersion;
        platform = CommonAnalyticsValues.Platform;
        date = NorbelAnalytics.NULL_DATE;
        is_editor = CommonAnalyticsValues.IsEditor;
        install_id = CommonAnalyticsValues.Deferred("firebase_installation_id");
        user_id = CommonAnalyticsValues.Deferred("firebase_user_id");
        AddParameter(new EventParameter("game_id", CommonAnalyticsValues.GameId));
        AddParameter(new EventParameter("current_level", Variable.GetValue("Int_CurrentLevel", 0)));
    }

    protected virtual void WriteParametersTo(JsonWriter writer) => WriteCommonParametersTo(writer);

    /// <summary>Writes members of the record that follow its parameters.</summary>
    protected virtual void WriteAdditionalParametersTo(JsonWriter writer)
    {
    }

    protected void WriteCommonParametersTo(JsonWriter writer)
    {
        if (common_parameters is null)
            return;
        foreach (EventParameter parameter in common_parameters)
            writer.WriteParameter(parameter);
    }
}

/// <typeparam name="T">The deriving class itself.</typeparam>
/// <inheritdoc/>
public abstract class AnalyticsEvent<T> : AnalyticsEvent
    where T : AnalyticsEvent<T>
{
    /// <summary>The class's own parameters, which follow the common ones. One static table serves all its events.</summary>
    protected virtual ParameterTable<T>? Parameters => null;

    protected override void WriteParametersTo(JsonWriter writer)
    {
        base.WriteParametersTo(writer);
        Parameters?.WriteTo(writer, (T)this);
    }
}
