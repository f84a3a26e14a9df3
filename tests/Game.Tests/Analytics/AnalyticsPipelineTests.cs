/*
 * Follows an analytics event from its object to its JSON record on a headless host, with no
 * delivery. The constructor starts the game, then puts a Recorder in place of the manager's
 * dispatcher, and last resets the session, so that m_recorder holds only what a test sends.
 * SendEvent ends in Recorder.Dispatch, which keeps the serialized event and reports success at
 * once. SampleEvent brings an integer, a float and a string, with defaults that are awkward to
 * write.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Tallbrook.Analytics;
using Tallbrook.App;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Analytics;

public sealed class AnalyticsPipelineTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly Recorder m_recorder;

    public AnalyticsPipelineTests()
    {
        TallbrookGame.Start(m_host.Host, "empty", static () => { });
        AnalyticsManager.Instance.UseDispatcher(m_recorder = new Recorder());
        CommonAnalyticsValues.ResetSession();
    }

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void A_record_has_its_members_and_parameters_in_order_and_its_placeholders_filled()
    {
        // The quote and the backslash must be escaped when the placeholder is filled in, otherwise
        // the record would not parse or the id would come back changed.
        Config.Set("firebase_user_id", "a\"b\\");
        // The handler's parameter has to land ahead of the common and the event's own ones, and
        // its true is written as int_value 1.
        NorbelAnalytics.OnBeforeSendEvent += e => e.AddParameter(new EventParameter("game_id", true));
        NorbelAnalytics.SendEvent(new SampleEvent { stars = 3 }, save: true);

        JsonObject record = JsonNode.Parse(m_recorder.Events[0].Content!.ToString())!["sample"]![0]!.AsObject();
        Assert.Equal(
            "event_name event_id session_id install_id device_id user_id timestamp local_timestamp date app_version app_build_number platform parameters",
            string.Join(' ', record.Select(member => member.Key)));
        Assert.Equal(("not_set", "a\"b\\"), ((string?)record["install_id"], (string?)record["user_id"]));
        Assert.EndsWith("_00000", (string?)record["event_id"]);
        Assert.StartsWith("""[{"key":"game_id","int_value":1},{"key":"current_level","int_value":1},""", record["parameters"]!.ToJsonString());
        // NaN has no form in JSON and is written as 0.0, while a null string becomes the text
        // _null_.
        Assert.EndsWith(
            """{"key":"stars","int_value":3},{"key":"share","float_value":0.0},{"key":"reason","string_value":"_null_"}]""",
            record["parameters"]!.ToJsonString());
        Assert.True(NorbelAnalytics.HasEvent(new SampleEvent(), out int level) && level == 1);
    }

    [Fact]
    public void A_record_bears_the_device_s_date_also_where_the_game_goes_by_another()
    {
        m_host.Time.Shift = TimeSpan.FromDays(-1);
        m_host.Step();
        NorbelAnalytics.SendEvent(new SampleEvent());

        JsonObject record = JsonNode.Parse(m_recorder.Events[0].Content!.ToString())!["sample"]![0]!.AsObject();
        // The clock is read after the event was sent, so the exact match holds only while no Step
        // comes between the two.
        long now = m_host.Time.GetUtcNow().ToUnixTimeMilliseconds();
        Assert.Equal((now, now, "2025-12-31"), ((long?)record["timestamp"], (long?)record["local_timestamp"], (string?)record["date"]));
    }

    [Fact]
    public void An_event_that_fails_to_write_is_reported_and_leaves_nothing_behind()
    {
        // The checked cast to uint in the parameter table throws on -1, when part of the record is
        // already begun.
        SampleEvent broken = new() { stars = -1 };
        NorbelAnalytics.SendEvent(broken);
        Assert.Single(m_host.TakeErrors());
        Assert.Empty(m_recorder.Events);
        Assert.Null(AnalyticsManager.CurrentStringBuilder);
        Assert.Null(broken.common_parameters);
    }

    [Theory]
    [InlineData("defer%norbel_persistent_id%enddefer,defer%firebase_user_id%enddefer", "not_set,not_set")]
    [InlineData("defer%other%enddefer defer%firebase_user_id%enddefer", "defer%other%enddefer not_set")]
    [InlineData("defer%firebase_user_id", "defer%firebase_user_id")]
    public void Only_known_placeholders_are_replaced(string text, string expected)
    {
        // Four characters of capacity and appending one by one split the text over several chunks.
        // The first holds only "defe", so a placeholder must also be found across chunk borders.
        StringBuilder buffer = new(4);
        foreach (char c in text)
            buffer.Append(c);
        AnalyticsManager.ReplacePlaceholders(buffer);
        Assert.Equal(expected, buffer.ToString());
    }

    [Fact]
    public void A_cache_file_gives_the_event_back()
    {
        NorbelAnalytics.SendEvent(new SampleEvent());
        SerializedEvent sent = m_recorder.Events[0];
        string? path = null;
        AnalyticsManager.Instance.SaveEvent(sent, "Cache").ContinueWithOnMainThread(saved => path = saved);
        // The continuation runs on the main thread, which is this one, so the host has to be
        // stepped. Zero seconds keep the game's time still.
        while (path is null)
            m_host.Step(seconds: 0);

        SerializedEvent loaded = JsonSerializer.Deserialize<SerializedEvent>(File.ReadAllText(path));
        loaded.OnAfterLoad(new StringBuilder());
        Assert.True(loaded.IsValid());
        Assert.Equal(sent.ToString(), loaded.ToString());
    }

    private sealed class SampleEvent : AnalyticsEvent<SampleEvent>
    {
        /// <summary>
        /// The order of the entries is the order of the parameters in the record, after the common
        /// ones.
        /// </summary>
        private static readonly ParameterTable<SampleEvent> s_parameters = new()
        {
            { "stars", e => checked((uint)e.stars) },
            { "share", e => e.share },
            { "reason", e => e.reason },
        };

        public int stars;
        public float share = float.NaN;
        public string? reason;

        public override string event_name => "sample";

        protected override ParameterTable<SampleEvent> Parameters => s_parameters;
    }

    private sealed class Recorder() : EventDispatcher(AnalyticsManager.Instance)
    {
        public List<SerializedEvent> Events { get; } = [];

        public override Promise Dispatch(AnalyticsEvent baseEvt, SerializedEvent evt)
        {
            Events.Add(evt);
            return Promise.Resolved();
        }
    }
}
