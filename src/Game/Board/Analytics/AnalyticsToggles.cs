/*
 * Attaches an analytics consumer to the scene object that a component belongs to, sets its toggle
 * type through the creation callback, and returns the consumer for the caller to wire up.
 */
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.Analytics;

/// <summary>Lets the parts of a screen report their use.</summary>
public static class AnalyticsToggles
{
    public static MainAnalyticsToggleConsumer ReportAtHome(this Component part, AnalyticsToggleType type) =>
        part.SceneObject.AddComponent<MainAnalyticsToggleConsumer>(consumer => consumer.ToggleType = type);

    public static BoardAnalyticsToggleConsumer ReportInLevel(this Component part, AnalyticsToggleType type) =>
        part.SceneObject.AddComponent<BoardAnalyticsToggleConsumer>(consumer => consumer.ToggleType = type);
}
