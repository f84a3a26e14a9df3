/*
 * Reports progress in the town: a building upgraded, a building repaired, an area completed. Each
 * event takes its subject in the constructor, and its field initialisers copy the values at once,
 * so the moment of creation decides what is reported. A static table per event then reads those
 * copies by column name.
 */
using Tallbrook.Analytics;

namespace Tallbrook.Meta;

public sealed class BuildingUpgradedAnalyticsEvent(Building building) : AnalyticsEvent<BuildingUpgradedAnalyticsEvent>
{
    private static readonly ParameterTable<BuildingUpgradedAnalyticsEvent> s_parameters = new()
    {
        { "meta_level", e => e.meta_level },
        { "city_name", e => e.city_name },
        { "building_level", e => e.building_level },
        { "building_name", e => e.building_name },
    };

    /// <summary>
    /// The scene index counts from 0 and the column from 1, so the first area reports 1. It is read
    /// from the save, not from the building.
    /// </summary>
    public int meta_level = AreaSave.CurrentSceneIndex + 1;
    public string city_name = building.Details.City;
    /// <summary>
    /// A copy, not a live view: create the event once the building has the level to be reported, as
    /// a later change no longer reaches it.
    /// </summary>
    public int building_level = building.Level;
    public string building_name = building.Details.Name;

    public override string event_name => "building_upgraded";

    public override bool HighPriority => true;

    protected override ParameterTable<BuildingUpgradedAnalyticsEvent> Parameters => s_parameters;
}

public sealed class BuildingRepairedAnalyticsEvent(Building building) : AnalyticsEvent<BuildingRepairedAnalyticsEvent>
{
    private static readonly ParameterTable<BuildingRepairedAnalyticsEvent> s_parameters = new()
    {
        { "meta_level", e => e.meta_level },
        { "city_name", e => e.city_name },
        { "building_level", e => e.building_level },
        { "building_name", e => e.building_name },
    };

    public int meta_level = building.Level;
    public string city_name = building.Details.City;
    public int building_level = building.Level;
    public string building_name = building.Details.Name;

    /// <summary>
    /// The reported name says fixed where the class says repaired; both mean this event.
    /// </summary>
    public override string event_name => "building_fixed";

    public override bool HighPriority => true;

    protected override ParameterTable<BuildingRepairedAnalyticsEvent> Parameters => s_parameters;
}

/// <summary>
/// Needs only the area's name, so it can be created without a Building or a loaded scene.
/// </summary>
public sealed class AreaCompleteAnalyticsEvent(string areaName) : AnalyticsEvent<AreaCompleteAnalyticsEvent>
{
    private static readonly ParameterTable<AreaCompleteAnalyticsEvent> s_parameters = new()
    {
        { "area_id", e => e.area_id },
        { "area_name", e => e.area_name },
    };

    public string area_id = areaName;
    public string area_name = areaName;

    public override string event_name => "area_complete";

    public override bool HighPriority => true;

    protected override ParameterTable<AreaCompleteAnalyticsEvent> Parameters => s_parameters;
}
