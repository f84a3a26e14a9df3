using System.Collections.Concurrent;
using Tallbrook.Analytics;
using Tallbrook.Collector;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.Platform;
using Tallbrook.LocalServices;

namespace Tallbrook.Game.Tests.Analytics;

public sealed class DeliveryTests : IDisposable
{
    private readonly CollectorServer m_collector = new();
    private readonly ConcurrentQueue<string> m_arrived = new();
    private readonly DeviceHost m_host = new();

    public DeliveryTests()
    {
        m_collector.Accepted += (name, _) => m_arrived.Enqueue(name);
        m_host.Headless.Step(5);
    }

    public void Dispose()
    {
        m_host.Dispose();
        m_collector.Dispose();
    }

    [Fact]
    public void The_worker_keeps_what_the_collector_does_not_answer_for_and_delivers_it_later_once_and_in_order()
    {
        NorbelAnalytics.SendEvent(new PlayClickAnalyticsEvent());
        NorbelAnalytics.SendEvent(new PlayCancelAnalyticsEvent());
        m_host.StepUntil(() => Files("DispatchQueue").Length == 4);
        string folder = Path.GetDirectoryName(Files("DispatchQueue")[0])!;
        (string Host, CollectorAnswer Answer, int Left)[] runs =
        [
            ("", CollectorAnswer.Ok, 4), ("http://example.invalid", CollectorAnswer.Ok, 4), (m_collector.Host, CollectorAnswer.Error, 4),
            (m_collector.Host, CollectorAnswer.Rubbish, 4), (m_collector.Host, CollectorAnswer.Ok, 0), (m_collector.Host, CollectorAnswer.Ok, 0),
        ];
        foreach ((string host, CollectorAnswer answer, int left) in runs)
        {
            using AnalyticsWorker worker = new() { LeastAge = TimeSpan.Zero };
            m_collector.Answer = answer;
            worker.Schedule(folder, host.Length == 0 ? "" : host + "/post_event/", "token");
            m_host.StepUntil(() => worker.Work.IsCompleted, frameSeconds: 0);
            Assert.Equal(left, Directory.GetFiles(folder).Length);
        }

        Assert.Equal(["session_start", "session_ping", "play_click", "play_cancel"], m_arrived);
    }

    [Fact]
    public void The_games_own_dispatcher_retries_after_failures_and_restarts_and_drops_what_is_refused()
    {
        AnalyticsManager manager = AnalyticsManager.Instance;
        manager.CollectorHost = m_collector.Host;
        m_collector.Answer = CollectorAnswer.Error;
        manager.UseDispatcher(new UnityEventDispatcher(manager));
        NorbelAnalytics.SendEvent(new PlayCancelAnalyticsEvent());
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventStarted("fair");
        m_host.Headless.Step(250);
        m_host.StepUntil(() => m_host.Headless.Log.Exists(e => e.Message.StartsWith("AnalyticsManager: Failed to send live_ops_event_started (500)")), frameSeconds: 0);

        string file = Assert.Single(Files("Cache"));
        File.Move(file, Path.Combine(Path.GetDirectoryName(file)!, "renamed.txt"));
        File.WriteAllText(file, new string('x', 40));
        m_collector.Answer = CollectorAnswer.Ok;
        manager.UseDispatcher(new IOSEventDispatcher(manager));
        m_host.Headless.Step(250);
        m_host.StepUntil(() => Files("Cache").Length == 0, frameSeconds: 0);
        Assert.Equal(2, m_host.Headless.TakeErrors().Count);

        m_collector.Answer = CollectorAnswer.Nok;
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventEnded("fair");
        m_host.Headless.Step(40);
        m_host.StepUntil(() => m_host.Headless.Log.Exists(e => e.Level == LogLevel.Warning), frameSeconds: 0);
        m_host.Headless.Step(150);
        Assert.Empty(Files("Cache"));
        Assert.Equal(["live_ops_event_started"], m_arrived);
    }

    private static string[] Files(string folder) => Directory.GetFiles(Path.Combine(AnalyticsManager.Instance.GetRootDirectory(), folder));
}
