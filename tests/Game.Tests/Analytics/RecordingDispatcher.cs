using System.Text.Json;
using Tallbrook.Analytics;
using Tallbrook.Framework.Async;

namespace Tallbrook.Game.Tests.Analytics;

/// <summary>Takes the place of the game's dispatcher and keeps the records.</summary>
internal sealed class RecordingDispatcher : EventDispatcher
{
    private readonly List<(string Name, JsonElement Record)> m_records = [];

    public RecordingDispatcher()
        : base(AnalyticsManager.Instance) => Manager.UseDispatcher(this);

    /// <summary>Without the pings.</summary>
    public IEnumerable<string> Names => m_records.Select(r => r.Name).Where(name => name != "session_ping");

    public override Promise Dispatch(AnalyticsEvent baseEvt, SerializedEvent evt)
    {
        m_records.Add((evt.EventName!, JsonElement.Parse(evt.GetContentAsString()!).GetProperty(evt.EventName!)[0]));
        return Promise.Resolved();
    }

    public JsonElement Last(string name) => m_records.Last(r => r.Name == name).Record;

    /// <summary>The parameters of the last record of that name, in their order.</summary>
    public OrderedDictionary<string, string> ParametersOf(string name) => new(Last(name).GetProperty("parameters").EnumerateArray()
        .Select(p => KeyValuePair.Create(p.GetProperty("key").GetString()!, p.EnumerateObject().Last().Value.ToString())));
}
