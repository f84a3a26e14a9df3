using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>Remembers when something last happened, in local time. Before the first time that is long ago.</summary>
public sealed class DateTimer
{
    /// <summary>The key under which the date is saved.</summary>
    public string Name { get; init; } = "DateTimer_Key";

    public TimeSpan PassedTime => Now - LastDate;

    private static DateTime Now => EngineHost.Current.Clock.LocalNow;

    private DateTime LastDate => PastDate.Get(Name) ?? default;

    /// <param name="use24HourCycle">Whether a day is 24 hours; otherwise it ends at midnight.</param>
    public bool HasDaysPassed(int days, bool use24HourCycle) => (use24HourCycle ? PassedTime : Now.Date - LastDate.Date).Days >= days;

    /// <param name="date">Now, unless it is given.</param>
    public void UpdateDate(DateTime? date = null) => Config.Set(Name, ((UDateTime)(date ?? Now)).ToString());
}
