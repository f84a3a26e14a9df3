using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

public static class PerformanceMonitoringContext
{
    public const string LEVEL = "level";
    public const string META = "meta";
    public const string MENU = "menu";
    public const string SHOP = "shop";
}

/// <summary>Samples the frame rate in one part of the game at a time, and reports it when that part is left.</summary>
public sealed class AppPerformanceMonitor : IBeforeUpdateSubscriber
{
    public const int MinSampleCount = 600;
    public const int MaxSampleCount = 2000;
    public const float ThrottleSeconds = 15f;

    private readonly ushort[] m_fpsSamples = new ushort[MaxSampleCount];
    private string? m_currentContext;
    private bool m_isMonitoring;
    private int m_frameCount;
    private double m_lastSendTime = -ThrottleSeconds;

    /// <summary>Since the last frame. This one has begun behind another window, or lasted as long as the player was away.</summary>
    private bool m_hasFocusChanged;

    public AppPerformanceMonitor()
    {
        DI.Resolve<IUpdateSubscriptionManager>().Subscribe(this);
        EngineHost.Current.FocusChanged += _ => m_hasFocusChanged = true;
    }

    /// <summary>The context that is open, or null.</summary>
    public static string? OpenContext => DI.Resolve<AppPerformanceMonitor>() is { m_isMonitoring: true } monitor ? monitor.m_currentContext : null;

    /// <summary>Ends another context that is open.</summary>
    public static void StartMonitoring(string context)
    {
        if (OpenContext == context)
            return;
        if (OpenContext is { } other)
            EndMonitoring(other);
        AppPerformanceMonitor monitor = DI.Resolve<AppPerformanceMonitor>();
        monitor.m_currentContext = context;
        monitor.m_isMonitoring = true;
        monitor.m_frameCount = 0;
    }

    /// <summary>A second call does nothing.</summary>
    public static void EndMonitoring(string context)
    {
        AppPerformanceMonitor monitor = DI.Resolve<AppPerformanceMonitor>();
        if (string.IsNullOrEmpty(context) || context != monitor.m_currentContext)
            Log.Exception(new InvalidOperationException($"Tried to end perf. monitoring with invalid context. ({monitor.m_currentContext} -> {context})"));
        else if (monitor.m_isMonitoring)
            monitor.End(context);
    }

    public void OnBeforeUpdate()
    {
        // Slow motion is no smoother, and behind another window the game draws fewer frames on purpose.
        float seconds = EngineHost.Current.Clock.UnscaledDeltaTime;
        if (m_isMonitoring && seconds > 0f && EngineHost.Current.IsFocused && !m_hasFocusChanged)
            m_fpsSamples[m_frameCount++ % MaxSampleCount] = (ushort)MathF.Round(1f / seconds);
        m_hasFocusChanged = false;
    }

    private void End(string context)
    {
        m_isMonitoring = false;
        if (m_frameCount < MinSampleCount || RealTime.Now - m_lastSendTime <= ThrottleSeconds)
            return;
        m_lastSendTime = RealTime.Now;
        AppPerformanceAnalyticsEvent report = new();
        report.Initialize(context, m_fpsSamples, Math.Min(m_frameCount, MaxSampleCount));
        NorbelAnalytics.SendEvent(report, save: true);
    }
}

/// <summary>Keeps a context of the <see cref="AppPerformanceMonitor"/> open while it is enabled.</summary>
public sealed class PerformanceMonitorStarter : Component
{
    public string Context { get; set; } = "";

    protected override void OnEnabled() => AppPerformanceMonitor.StartMonitoring(Context);

    protected override void OnDisabled() => AppPerformanceMonitor.EndMonitoring(Context);
}
