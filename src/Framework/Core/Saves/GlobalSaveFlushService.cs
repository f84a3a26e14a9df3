using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

/// <summary>Writes the global save once a second if it has changed, and whenever the player leaves.</summary>
public sealed class GlobalSaveFlushService : Service<GlobalSaveFlushService>
{
    private const double MinFlushIntervalSeconds = 1.0;

    private double m_lastSaveTime;

    /// <summary>Last, to catch what the others store when the player leaves.</summary>
    public override int ExecutionOrder => int.MaxValue;

    protected override void OnLateUpdate()
    {
        double time = EngineHost.Current.Clock.RealTimeSinceStart;
        if (time - m_lastSaveTime < MinFlushIntervalSeconds)
            return;
        m_lastSaveTime = time;
        GlobalSave.SaveInBackground();
    }

    protected override void OnFocus(bool hasFocus)
    {
        if (!hasFocus)
            GlobalSave.SaveToDisk();
    }

    protected override void OnQuit() => GlobalSave.SaveToDisk();
}
