/*
 * Keeps track of the current area's buildings, prepares them for the player and carries out
 * attacks on them. A loaded scene brings new details and starts InitializeAsync, which gives the
 * buildings their data, waits for the icons and sets up the buttons. Before a scene change, the
 * lookup by order is emptied and the icons are released, but the details stay until the next scene
 * replaces them. Questions about levels and ruins are answered from the buildings themselves, so
 * nothing is cached here.
 */
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;

namespace Tallbrook.Meta;

public enum AttackResult
{
    /// <summary>A building was demolished.</summary>
    Success,

    /// <summary>A shield took the hit.</summary>
    Defended,

    /// <summary>Nothing happened.</summary>
    NoBuilding,
}

/// <summary>Owns the buildings of the area that the player builds in. It answers also while the town is switched off.</summary>
public sealed class BuildingManager : Component, IEventHandler<SagaSceneLoadedEvent>, IEventHandler<BeforeSagaSceneChangeEvent>
{
    /// <summary>
    /// Limits only the random choice in TryDemolishBuilding; DemolishBuilding does not look at it.
    /// </summary>
    private const int MostRuins = 4;

    private readonly Dictionary<int, Building> m_buildings = [];
    private AttackMetaSceneDetails? m_sceneDetails;
    private bool m_initialized;

    public City? City => m_sceneDetails?.City;

    private Building[] Buildings => m_sceneDetails?.Buildings ?? [];

    public async Promise InitializeAsync()
    {
        if (m_initialized)
        {
            Log.Message("BuildingManager already initialized");
            return;
        }

        // Without an area the flag stays false, and those in WaitForInitialization go on waiting
        // until a scene has been loaded and prepared.
        if (m_sceneDetails is not { } details)
            return;
        foreach (Building building in details.Buildings)
        {
            m_buildings[building.Details.Order] = building;
            // Done before the first wait, so levels and ruins can be read while the icons are
            // still loading.
            building.InitializeForUser();
        }

        await details.City.IconContainer.LoadIconsAsync();
        await Promise.NextFrame();
        // Another area may have arrived during the waits. Its own call then finishes the work, and
        // this one must neither set up buttons for the old buildings nor set the flag.
        if (details != m_sceneDetails)
            return;
        // The view is optional; without it, the initialisation still completes.
        if (DI.TryResolve<UpgradeProgressView>(out UpgradeProgressView? view))
            view.SetupBuildingInteractionButtons(details.Buildings);
        m_initialized = true;
    }

    public Promise WaitForInitialization() => Promise.WaitUntil(() => m_initialized);

    /// <summary>Steps made by all steps; <see cref="City.GetProgress"/> weighs the buildings equally instead.</summary>
    public ProgressResult GetProgress()
    {
        int maxStep = Buildings.Sum(building => building.MaxLevel);
        int currentStep = Buildings.Sum(building => building.Level);
        // Two buildings of four steps each, at levels 3 and 1, give 4 / 8 = 0.5. With no steps at
        // all, the divisor becomes 1 and the progress 0.
        return new ProgressResult(maxStep, currentStep, (float)currentStep / Math.Max(maxStep, 1));
    }

    /// <summary>
    /// One affordable upgrade is enough. Asking for the price reads the data, so the buildings must
    /// have been initialised.
    /// </summary>
    public bool CanUpgradeBuilding() => Buildings.Any(building => !building.IsMaxLevel() && building.UpgradeActivity.HasEnoughTickets());

    public bool HasDemolishedBuilding()
    {
        try
        {
            return HasArea(nameof(HasDemolishedBuilding)) && Buildings.Any(building => building.IsDemolished);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("HasDemolishedBuilding exception", exception));
            return false;
        }
    }

    public int GetDemolishedBuildingCount() => HasArea(nameof(GetDemolishedBuildingCount)) ? Buildings.Count(building => building.IsDemolished) : 0;

    /// <summary>
    /// With five buildings, an exclusion of 2 gives 3 and one of 7 gives 0; a negative exclusion
    /// counts as 0.
    /// </summary>
    public int GetBuildingCount(int exclusion) => HasArea(nameof(GetBuildingCount)) ? Math.Max(Buildings.Length - Math.Max(exclusion, 0), 0) : 0;

    /// <summary>
    /// Ruins above level 0 are not counted here, although they cannot be demolished again.
    /// </summary>
    public int GetNonAttackableBuildingCount() => Buildings.Count(building => !building.CanBeDemolished || building.Level == 0);

    public Building? GetBuilding(int order) => m_buildings.GetValueOrDefault(order);

    public string GetCurrentCityName() => City?.Name ?? "Unknown";

    /// <summary>An attack on the player costs a shield, or else a random building.</summary>
    /// <param name="certainSuccess">Shields neither help nor break.</param>
    /// <returns>Whether a building fell.</returns>
    public bool TryDemolishBuilding(bool certainSuccess, out Building? building, out AttackResult result, out int shieldCountBeforeAttack)
    {
        building = null;
        result = AttackResult.NoBuilding;
        // Read before a shield is spent, so the caller gets the count from before the attack.
        shieldCountBeforeAttack = UserInventory.Default.ShieldCount;
        if (m_sceneDetails is null)
            return false;
        if (shieldCountBeforeAttack > 0 && !certainSuccess)
        {
            UserInventory.Default.ShieldCount--;
            result = AttackResult.Defended;
            return false;
        }

        Building[] candidates = Array.FindAll(Buildings, candidate => candidate.DemolishActivity.CanExecute());
        // Even a certain success ends here with NoBuilding when nothing can fall or four ruins
        // already stand.
        if (candidates.Length == 0 || Buildings.Count(built => built.Level > 0 && built.IsDemolished) >= MostRuins)
            return false;
        building = candidates[RandomCache.Next(0, candidates.Length)];
        result = AttackResult.Success;
        Ruin(building);
        return true;
    }

    /// <summary>
    /// Takes the building by its order alone and asks for neither shields nor tickets. An unknown
    /// order, an empty plot or a protected building is passed over silently.
    /// </summary>
    public void DemolishBuilding(BuildingDetails buildingDetails)
    {
        if (GetBuilding(buildingDetails.Order) is { CanBeDemolished: true, Level: > 0 } building)
            Ruin(building);
    }

    public void OnEventReceived(ref SagaSceneLoadedEvent evt)
    {
        // Compares with the previous details, so it must come before they are replaced. A
        // different area clears the flag, which lets InitializeAsync run again.
        m_initialized &= evt.Details == m_sceneDetails;
        m_sceneDetails = evt.Details;
        InitializeAsync().Forget();
    }

    public void OnEventReceived(ref BeforeSagaSceneChangeEvent evt)
    {
        m_buildings.Clear();
        City?.IconContainer.UnloadIcons();
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        this.Listen<SagaSceneLoadedEvent>(Priority.Critical);
        this.Listen<BeforeSagaSceneChangeEvent>(Priority.VeryLow);
    }

    /// <summary>
    /// Writes the data directly instead of through DemolishActivity, so OnExecute is not raised.
    /// Both callers have already read a level above 0, which proves that Data is set.
    /// </summary>
    private static void Ruin(Building building)
    {
        building.Data!.SetDemolishState(true);
        building.RefreshVisuals();
    }

    /// <summary>
    /// Logs the missing area under the asker's name, so that a 0 or false caused by it can be told
    /// from a real one.
    /// </summary>
    private bool HasArea(string asker)
    {
        if (m_sceneDetails is null)
            Log.Error($"{asker}: Scene details is null");
        return m_sceneDetails is not null;
    }
}
