using Tallbrook.Analytics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.Analytics;

/// <summary>Lets the parts of a level's screens report their use.</summary>
public static class BoardAnalyticsToggles
{
    public static BoardAnalyticsToggleConsumer ReportInLevel(this Component part, AnalyticsToggleType type) =>
        part.SceneObject.AddComponent<BoardAnalyticsToggleConsumer>(consumer => consumer.ToggleType = type);
}
