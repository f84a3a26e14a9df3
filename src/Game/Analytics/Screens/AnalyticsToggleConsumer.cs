using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>Turns what a switch, a button or a page bar tells it into analytics events.</summary>
public abstract class AnalyticsToggleConsumer : Component
{
    public string? game_guid;
    public string? medium;

    public AnalyticsToggleType ToggleType { get; set; }

    /// <summary>Nothing is reported without it.</summary>
    public IntVariable? CurrentLevelVariable { get; set; } = Variable.Get<IntVariable>("Int_CurrentLevel");

    protected static void Send(AnalyticsEvent? evt)
    {
        if (evt is not null)
            NorbelAnalytics.SendEvent(evt, save: true);
    }

    protected virtual bool EnsureDependencies() => CurrentLevelVariable is not null;

    /// <summary>Null unless it stands for one of the four settings.</summary>
    protected ToggleAnalyticsEvent? DescribeSetting(bool isOn)
    {
        ToggleAnalyticsEvent? evt = ToggleType switch
        {
            AnalyticsToggleType.Music => isOn ? new MusicOnAnalyticsEvent() : new MusicOffAnalyticsEvent(),
            AnalyticsToggleType.Sounds => isOn ? new SoundsOnAnalyticsEvent() : new SoundsOffAnalyticsEvent(),
            AnalyticsToggleType.Vibration => isOn ? new VibrationOnAnalyticsEvent() : new VibrationOffAnalyticsEvent(),
            AnalyticsToggleType.Hints => isOn ? new HintsOnAnalyticsEvent() : new HintsOffAnalyticsEvent(),
            _ => null,
        };
        evt?.medium = medium;
        evt?.game_guid = game_guid;
        return evt;
    }
}
