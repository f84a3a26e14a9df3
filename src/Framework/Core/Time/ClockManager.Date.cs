using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

/// <summary>
/// Lets the date go on from run to run as it does within one (<see cref="Clock.TakeDate"/>). The device's clock may be wrong for a sitting, or
/// have been so before: if the date went back with it, events would end and rewards be paid twice. After a week the clock is believed.
/// </summary>
public sealed partial class ClockManager
{
    private const string LeadKey = "ClockManager_Lead";
    private const string LeadSinceKey = "ClockManager_LeadSince";

    /// <summary>Longer than most events, which so come to their end as if nothing had happened.</summary>
    private const long LongestLead = 7 * TimeSpan.MillisecondsPerDay;

    /// <summary>Further ahead the calendar might end.</summary>
    private const long MostLead = 100 * 365 * TimeSpan.MillisecondsPerDay;

    private long m_lead;

    /// <summary>Other services look at the date as they start.</summary>
    public override int ExecutionOrder => -10;

    private void LoadDate()
    {
        Clock clock = EngineHost.Current.Clock;
        m_lastUpdateTime = Config.Get(LastUpdateTimeKey, Now);
        m_lead = Config.Get(LeadKey, 0L);
        if (m_lastUpdateTime - Now is > 0 and < MostLead)
            clock.TakeDate(DateTime.UnixEpoch.AddMilliseconds(m_lastUpdateTime), TimeSpan.FromMilliseconds(Math.Clamp(m_lead, 0, MostLead)));
        SaveLead();
        if (m_lead == 0 || Now - Config.Get(LeadSinceKey, 0L) < LongestLead)
            return;
        m_lastUpdateTime -= m_lead;
        clock.TakeDate(default, default);
        SaveLead();
    }

    private void SaveLead()
    {
        long lead = (long)EngineHost.Current.Clock.Lead.TotalMilliseconds;
        if (lead == m_lead)
            return;
        if (m_lead == 0)
            Config.Set(LeadSinceKey, m_lastUpdateTime);
        Config.Set(LeadKey, m_lead = lead);
    }
}
