/*
 * Shows one building as its data source describes it, and runs the actions and animations that
 * change it. The data source holds the level and the demolished state; the scene objects only
 * mirror them through RefreshVisuals. Upgrade, Repair and Demolish go through an activity, which
 * checks, writes the data and tells its listeners. A caller that wants an animation passes
 * noRefresh and then plays it, and the animation ends with a refresh from the data. One of the
 * Initialize methods must run before any action, since the activities read Data without a null
 * check.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Meta;

/// <summary>A building in an area's scene. It shows what its data source says; level 0 is the empty plot.</summary>
public sealed partial class Building : Component
{
    /// <summary>
    /// Indexed by level, while m_ruinLevels is indexed by level - 1.
    /// </summary>
    private SceneObject[] m_buildingLevels = [];
    private SceneObject[] m_ruinLevels = [];
    private SceneObject m_normalVisualParent = null!;
    private SceneObject m_demolishedVisual = null!;

    [Designer]
    private float m_scaleUpStartScale = 0.8f;

    /// <summary>
    /// Counted from the start of the shrinking, not from its end. With 0.2 against a shrinking time
    /// of 0.3, the new look takes over while the old one is still getting smaller.
    /// </summary>
    [Designer]
    private float m_scaleUpStartDelay = 0.2f;

    [Designer]
    private float m_scaleUpDuration = 0.3f;

    [Designer]
    private EaseSelector m_scaleUpEase = EaseSelector.FromBuiltIn(JTEase.OutBack);

    [Designer]
    private float m_scaleDownDuration = 0.3f;

    [Designer]
    private EaseSelector m_scaleDownEase = EaseSelector.FromBuiltIn(JTEase.InBack);

    /// <summary>
    /// The activities only keep a reference to the building and read Details and Data when used, so
    /// they can be made before either is set.
    /// </summary>
    public Building()
    {
        UpgradeActivity = new BuildingUpgradeActivity(this);
        DemolishActivity = new BuildingDemolishActivity(this);
        RepairActivity = new BuildingRepairActivity(this);
    }

    public BuildingDetails Details { get; private set; } = null!;

    /// <summary>Null until the building is initialised.</summary>
    public BuildingDataSource? Data { get; private set; }

    public Transform DemolishButtonPositionIndicator { get; private set; } = null!;

    public Transform BombTargetPositionIndicator { get; private set; } = null!;

    public Transform ShieldPositionIndicator { get; private set; } = null!;

    [Designer]
    public bool CanBeDemolished { get; set; } = true;

    /// <summary>From level 1 on; their objects are inactive.</summary>
    public ParticleSystem[] LevelBombHitEffects { get; private set; } = [];

    public ParticleSystem[] LevelUpEffects { get; private set; } = [];

    /// <summary>Where workers stand, in pairs of left and right.</summary>
    public List<Transform> PiggyPositions { get; } = [];

    public Transform MinBound { get; private set; } = null!;

    public Transform MaxBound { get; private set; } = null!;

    public BuildingUpgradeActivity UpgradeActivity { get; }

    public BuildingDemolishActivity DemolishActivity { get; }

    public BuildingRepairActivity RepairActivity { get; }

    /// <summary>
    /// Level 0 has a look too, so five looks give a highest level of 4.
    /// </summary>
    public int MaxLevel => m_buildingLevels.Length - 1;

    /// <summary>
    /// Read from the data source at each call, so it changes as soon as an activity has written,
    /// before the visuals follow.
    /// </summary>
    public int Level => Data?.GetLevel() ?? 0;

    public bool IsDemolished => Data?.GetDemolishState() ?? false;

    public void InitializeForUser() => Initialize(new ConfigDataSource(Details));

    /// <param name="json">See <see cref="JsonDataSource"/>.</param>
    public void InitializeForAttack(string json) => Initialize(new JsonDataSource(Details, json));

    public void RefreshVisuals()
    {
        if (Data is null)
            return;
        SetVisual(Level);
        SetDemolishedVisual(IsDemolished);
    }

    /// <summary>
    /// Picks the standing look and the ruin together: level 3 activates m_buildingLevels[3] and
    /// m_ruinLevels[2], and level 0 activates no ruin. Which of the two is seen depends on their
    /// parents, which SetDemolishedVisual switches.
    /// </summary>
    public void SetVisual(int level)
    {
        for (int i = 0; i < m_buildingLevels.Length; i++)
            m_buildingLevels[i].SetActive(i == level);
        for (int i = 0; i < m_ruinLevels.Length; i++)
            m_ruinLevels[i].SetActive(i == level - 1);
    }

    public void SetDemolishedVisual(bool isDemolished)
    {
        m_demolishedVisual.SetActive(isDemolished);
        m_normalVisualParent.SetActive(!isDemolished);
    }

    /// <param name="noRefresh">The caller will play the animation, which changes the look.</param>
    public void Upgrade(bool noRefresh) => Run(UpgradeActivity, noRefresh);

    /// <inheritdoc cref="Upgrade"/>
    public void Repair(bool noRefresh) => Run(RepairActivity, noRefresh);

    public void Demolish() => Run(DemolishActivity, noRefresh: false);

    public bool IsMaxLevel() => Data is not null && Level == MaxLevel;

    /// <summary>
    /// Level 3 takes entry 2, and level 0 is clamped to entry 0. There must be at least one effect,
    /// because Math.Clamp throws when its upper bound is -1.
    /// </summary>
    public ParticleSystem GetBombHitEffect() => LevelBombHitEffects[Math.Clamp(Level - 1, 0, LevelBombHitEffects.Length - 1)];

    [PublicAPI]
    public ParticleSystem[] GetLevelUpEffects() => LevelUpEffects;

    /// <param name="currentLevel">The level just reached; a negative one is read from the data.</param>
    public Promise PlayUpgradeAnimationAsync(int currentLevel)
    {
        // The data must already hold the new level, both for a negative argument and for the
        // refresh at the end.
        int level = currentLevel < 0 ? Level : currentLevel;
        SceneObject previous = GetLevelVisual(level - 1);
        SceneObject next = GetLevelVisual(level);
        // The step to level 1 leaves an empty plot, which does not shrink, so the swap comes
        // without delay. For level 3, the look of level 2 shrinks first.
        return Replace(previous, next, shrinks: level > 1, () =>
        {
            next.SetActive(true);
            previous.SetActive(false);
        });
    }

    public Promise PlayRepairAnimationAsync()
    {
        // Prepares the right look under the standing parent, which the swap then reveals in place
        // of the whole ruin parent.
        SetVisual(Level);
        return Replace(m_demolishedVisual, GetLevelVisual(Level), shrinks: true, () => SetDemolishedVisual(false));
    }

    [PublicAPI]
    public Promise PlayDemolishAnimationAsync()
    {
        SetVisual(Level);
        return Replace(GetLevelVisual(Level), m_demolishedVisual, shrinks: true, () => SetDemolishedVisual(true));
    }

    /// <summary>Takes all objects below whose names begin with "Level" for the looks of the levels.</summary>
    public void FetchLevels()
    {
        List<Transform> all = [];
        SceneObject.GetComponentsInChildren(all, includeInactive: true);
        // The position in this array is taken as the level. Sorting by name gives that order as
        // long as the numbers have one digit.
        m_buildingLevels =
        [
            .. all.Select(t => t.SceneObject).Where(o => o.Name.StartsWith("Level", StringComparison.Ordinal)).OrderBy(o => o.Name, StringComparer.Ordinal),
        ];
    }

    /// <summary>
    /// Catches up with data that changed while the object was off.
    /// </summary>
    protected override void OnEnabled() => RefreshVisuals();

    private void Initialize(BuildingDataSource data)
    {
        Data = data;
        RefreshVisuals();
    }

    private void Run(BuildingActivity activity, bool noRefresh)
    {
        if (activity.TryExecute(noRefresh) && !noRefresh)
            RefreshVisuals();
    }

    /// <summary>
    /// Out of range levels give the nearest look, so level -1 gives the empty plot.
    /// </summary>
    private SceneObject GetLevelVisual(int level) => m_buildingLevels[Math.Clamp(level, 0, MaxLevel)];

    private async Promise Replace(SceneObject leaving, SceneObject coming, bool shrinks, Action swap)
    {
        TweenHandle shrinking = default;
        if (shrinks)
        {
            shrinking = leaving.Transform.JTScale(Vector3.Zero, m_scaleDownDuration, m_scaleDownEase);
            await Promise.Wait(m_scaleUpStartDelay);
        }

        // The building may have been destroyed during the wait, and its objects must not be
        // touched then.
        if (!this.Exists())
            return;
        coming.Transform.LocalScale = new Vector3(m_scaleUpStartScale);
        swap();
        await coming.Transform.JTScale(Vector3.One, m_scaleUpDuration, m_scaleUpEase);
        if (!this.Exists())
            return;
        // With other durations the shrinking could still be running here and would overwrite the
        // scale set next. The old look is hidden by now, but needs its full size for the next time
        // it is shown.
        shrinking.Kill();
        leaving.Transform.LocalScale = Vector3.One;
        RefreshVisuals();
    }
}
