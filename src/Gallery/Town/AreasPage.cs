/*
 * Shows one town area and steps through its building states. Build creates the area under an
 * inactive root, fits the camera to its width and attaches this component with the buildings.
 * Activating the root leads to OnStart, which shows the first state, and each press of the pointer
 * then moves on to the next.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>Every area empty, half built, complete and damaged. A click shows the next state.</summary>
internal sealed class AreasPage : Component
{
    /// <summary>
    /// One level for each building, matched by position; Zip in Show leaves out buildings beyond
    /// the fifth.
    /// </summary>
    private static readonly (int[] Levels, bool IsDemolished)[] s_states =
    [
        ([3, 3, 3, 3, 3], false), ([0, 0, 0, 0, 0], false), ([1, 2, 1, 2, 1], false), ([2, 3, 1, 2, 3], true),
    ];

    private Building[] m_buildings = [];
    private int m_state;

    [GalleryPage("mill_meadow")]
    public static void MillMeadow() => Build(0);

    [GalleryPage("market_square")]
    public static void MarketSquare() => Build(1);

    [GalleryPage("garden_bridge")]
    public static void GardenBridge() => Build(2);

    [GalleryPage("harbour")]
    public static void Harbour() => Build(3);

    protected override void OnStart() => Show();

    protected override void OnUpdate()
    {
        if (!EngineHost.Current.Input.PointerWentDown)
            return;
        // Wraps round: after index 3 comes (3 + 1) % 4 = 0.
        m_state = (m_state + 1) % s_states.Length;
        Show();
    }

    private static void Build(int area)
    {
        // Inactive until the buildings are assigned, since OnStart would otherwise show a state on
        // the empty default array.
        SceneObject root = new("Area", isActive: false);
        AttackMetaSceneDetails details = AreaScene.Build(root, AreaCatalog.Default.Cities[area]);
        ViewCamera.Add(details.HorizontalMax.Position.X - details.HorizontalMin.Position.X);
        root.AddComponent<AreasPage>(page => page.m_buildings = details.Buildings);
        root.SetActive(true);
    }

    private void Show()
    {
        (int[] levels, bool isDemolished) = s_states[m_state];
        foreach ((Building building, int level) in m_buildings.Zip(levels))
        {
            building.SetVisual(level);
            building.SetDemolishedVisual(isDemolished);
        }
    }
}
