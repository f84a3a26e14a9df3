/*
 * Defines one record for each direction of the four settings switches. The abstract base holds the
 * fields and the behaviour, and each sealed class only passes its event name to the constructor.
 */
namespace Tallbrook.Analytics;

/// <summary>A setting was switched.</summary>
public abstract class ToggleAnalyticsEvent(string name) : AnalyticsEvent<ToggleAnalyticsEvent>
{
    public string? medium;
    public string? game_guid;

    public override string event_name => name;

    public override bool SendToThirdParty => false;

    /// <summary>
    /// The table is typed for the base class, so all eight records share it. A field added to a
    /// derived class would not belong to that type.
    /// </summary>
    protected override ParameterTable<ToggleAnalyticsEvent> Parameters => ParameterTable<ToggleAnalyticsEvent>.OwnFields;
}

public sealed class MusicOnAnalyticsEvent() : ToggleAnalyticsEvent("music_on");

public sealed class MusicOffAnalyticsEvent() : ToggleAnalyticsEvent("music_off");

public sealed class SoundsOnAnalyticsEvent() : ToggleAnalyticsEvent("sounds_on");

public sealed class SoundsOffAnalyticsEvent() : ToggleAnalyticsEvent("sounds_off");

public sealed class VibrationOnAnalyticsEvent() : ToggleAnalyticsEvent("vibration_on");

public sealed class VibrationOffAnalyticsEvent() : ToggleAnalyticsEvent("vibration_off");

public sealed class HintsOnAnalyticsEvent() : ToggleAnalyticsEvent("hints_on");

public sealed class HintsOffAnalyticsEvent() : ToggleAnalyticsEvent("hints_off");
