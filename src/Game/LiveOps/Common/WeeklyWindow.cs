namespace Tallbrook.LiveOps;

/// <summary>The time in which an event is on. Weeks begin on Sunday.</summary>
public readonly record struct WeeklyWindow(DateTime Start, DateTime End)
{
    /// <summary>This window until it has passed, and from then on its return in the week of that moment: ahead, open or over.</summary>
    /// <param name="looksAtLastWeek">Lets a window that began last week hold while it is still open.</param>
    public WeeklyWindow At(DateTime now, bool looksAtLastWeek)
    {
        if (Start > now || End > now)
            return this;
        TimeSpan length = End - Start;
        DateTime start = now.Date.AddDays(Start.DayOfWeek - now.DayOfWeek) + new TimeSpan(Start.Hour, Start.Minute, 0);
        if (looksAtLastWeek && start.AddDays(-7) + length > now)
            start = start.AddDays(-7);
        return new WeeklyWindow(start, start + length);
    }

    /// <summary>Both ends belong to it.</summary>
    public bool Contains(DateTime moment) => Start <= moment && moment <= End;
}
