using Tallbrook.Engine.Scene;

namespace Tallbrook.Analytics;

/// <summary>Lets the parts of the screens at home report their use.</summary>
public static class AnalyticsToggles
{
    public static MainAnalyticsToggleConsumer ReportAtHome(this Component part, AnalyticsToggleType type) =>
        part.SceneObject.AddComponent<MainAnalyticsToggleConsumer>(consumer => consumer.ToggleType = type);
}
