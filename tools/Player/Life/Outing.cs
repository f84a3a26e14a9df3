using Tallbrook.Engine.Loop;

namespace Tallbrook.Player;

/// <summary>The time from one resting home screen to the next. It tells when that has come, and when it never will.</summary>
internal sealed class Outing
{
    /// <summary>A step of the home screen may begin a moment after the one before it.</summary>
    private const double RestSeconds = 0.4;

    private const double PatienceSeconds = 30;
    private const double LongestSeconds = 3600;

    private readonly double m_start = Now;
    private double m_lastChange = Now;
    private double m_lastUnrest = Now;

    /// <summary>A text that changes whenever the player gets on.</summary>
    public string Sight
    {
        get;
        set
        {
            m_lastChange = value == field ? m_lastChange : Now;
            field = value;
        }
    } = "";

    public double SecondsUnchanged => Now - m_lastChange;

    public bool IsOver => Now - m_lastUnrest >= RestSeconds;

    /// <summary>Whether nothing changes any more, or all goes round in a circle.</summary>
    public bool IsStuck => SecondsUnchanged > PatienceSeconds || Now - m_start > LongestSeconds;

    private static double Now => EngineHost.Current.Clock.Time;

    public void NoteUnrest() => m_lastUnrest = Now;
}
