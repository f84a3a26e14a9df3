using Tallbrook.Engine.Loop;

namespace Tallbrook.Analytics;

/// <summary>Time that passes whether or not the game does.</summary>
internal static class RealTime
{
    public static double Now => EngineHost.Current.Clock.RealTimeSinceStart;

    /// <summary>Whether a routine that waits until then has to go on waiting.</summary>
    public static bool IsBefore(double second) => Now < second;
}
