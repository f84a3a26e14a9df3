/*
 * Starts the game on a headless host with the shared, main and saga scenes, and lets tests drive
 * it frame by frame at 30 frames a second. The constructor sets level 3 and marks the tutorials as
 * played, runs the caller's preparation, and then steps until the buildings are initialized.
 * Nothing moves between calls: Wait, WaitFor and Click advance the clock themselves. Only one town
 * should be open at a time, because its static members resolve the shared instances of the running
 * game.
 */
using System.Numerics;
using Tallbrook.App;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta;
using Tallbrook.Player;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Meta;

/// <summary>The real home screen and town on a stepped clock.</summary>
internal sealed class TestTown : IDisposable
{
    private readonly HeadlessHost m_host = new();

    /// <param name="prepare">Writes what an earlier run left in the save.</param>
    public TestTown(Action? prepare = null)
    {
        TallbrookGame.Start(m_host.Host, "Town", static () => { });
        Variable.Get<IntVariable>("Int_CurrentLevel").Value = Inventory.MaxReachedLevel.Value = 3;
        MetaTutorialManager.SetAllPlayed();
        // Runs after the defaults, so its values win, and before the scenes open, so they start
        // from them.
        prepare?.Invoke();
        bool isReady = false;
        Open().Forget();
        // Open continues only as frames are stepped, hence the flag and this loop in place of a
        // blocking wait.
        WaitFor(() => isReady);
        Wait(1);

        async Promise Open()
        {
            foreach (string scene in (string[])[GameScenes.Shared, GameScenes.Main, GameScenes.Saga])
                await ScenePrefabManager.EnableAsync(scene);
            await Buildings.WaitForInitialization();
            isReady = true;
        }
    }

    public static UserInventory Inventory => UserInventory.Default;

    public static BuildingManager Buildings => DI.Resolve<BuildingManager>();

    public static UpgradeProgressView View => DI.Resolve<UpgradeProgressView>();

    public static City[] Cities => AreaCatalog.Default.Cities;

    public HeadlessHost Host => m_host;

    /// <summary>
    /// Zip stops at the shorter list: with two levels given, the later buildings keep what they
    /// had.
    /// </summary>
    public static void SetLevels(int area, params int[] levels)
    {
        foreach ((BuildingDetails building, int level) in Cities[area].Buildings.Zip(levels))
            new ConfigDataSource(building).SetLevel(level);
    }

    public static void Complete(int area) => SetLevels(area, 3, 3, 3, 3, 3);

    /// <summary>The name of the picture that stands on the building's site.</summary>
    public static string LookOf(int order) => Buildings.GetBuilding(order)!.SceneObject.GetComponentInChildren<SpriteRenderer>()!.Sprite!.Name;

    /// <summary>
    /// The cast drops part frames: 0.4 seconds are 12 frames, 0.05 just one.
    /// </summary>
    public void Wait(double seconds) => m_host.Step((int)(seconds * 30), 1 / 30.0);

    /// <summary>
    /// Gives up after 3000 frames, 100 seconds of game time. A condition that already holds costs
    /// no frame.
    /// </summary>
    public void WaitFor(Func<bool> condition, Action? meanwhile = null)
    {
        for (int frame = 0; frame < 3000 && !condition(); frame++)
        {
            meanwhile?.Invoke();
            m_host.Step(1, 1 / 30.0);
        }

        Assert.True(condition(), string.Join('\n', m_host.TakeErrors()));
    }

    public void Click(Component part, int clicks = 1)
    {
        Vector2 pixel = SharedScene.Camera.WorldToPixel(part.Transform.Position);
        // Asks the interface what a pointer would meet there, so a covered button fails the test
        // and is not clicked through.
        UiGraphic? target = m_host.Host.Ui.Find(pixel);
        Assert.True(IsIn(part.Transform, target?.Transform), $"The pointer meets {Screen.DescribeObstacle(target)} in place of {part.SceneObject.Name}.");
        for (int i = 0; i < clicks; i++)
            Click(pixel);
    }

    public void Click(Vector2 pixel)
    {
        m_host.Host.Input.PressPointer(pixel);
        m_host.Step();
        m_host.Host.Input.ReleasePointer(pixel);
        m_host.Step(2);
    }

    public Button FindButton(string name)
    {
        List<Button> buttons = [];
        m_host.Host.World.FindAll(buttons);
        return buttons.First(button => button.SceneObject.Name == name);
    }

    public void OpenUpgradeView()
    {
        Click(DI.Resolve<UpgradeProgressButton>());
        Wait(1);
    }

    public void Dispose()
    {
        List<LogEntry> errors = m_host.TakeErrors();
        // Comes before the assertion, so that the host is released even if errors fail the test.
        m_host.Dispose();
        Assert.Empty(errors);
    }

    /// <summary>
    /// Climbs from the graphic that was met towards the root, so a child of the part counts as the
    /// part.
    /// </summary>
    private static bool IsIn(Transform part, Transform? node) => node is not null && (node == part || IsIn(part, node.Parent));
}
