/*
 * Builds boards of 9 by 9 cells for trying tools and boosters by hand. The page methods go through
 * two Start overloads: the one that takes a mode name sets the runner's game mode and calls the
 * one that takes a runner, which makes the level and starts it. Booster flags, variables and game
 * modes are set before the level starts. Code that uses GameSession.Current comes after Start,
 * because it needs the running session.
 */
using Tallbrook.App;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.PowerUps;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Gallery;

/// <summary>Boards on which to try the tools and the boosters with the pointer.</summary>
internal static class PowerUpsPage
{
    private const int Size = 9;

    /// <summary>The bar of the game, with all its badges.</summary>
    [GalleryPage("power-ups")]
    public static void BuildBar()
    {
        Start(BoardStage.Build());
        // Index pairs each count with its position, so power-up 0 gets 3, power-up 1 gets 12 and
        // power-up 4 gets 5.
        foreach ((int index, int count) in ((int[])[3, 12, 1, 2, 5]).Index())
            GameSession.Current!.GetSystem<PowerUpManager>()!.SetPowerUpOwnedCount(index, count);
    }

    /// <summary>Swap, gun and the quiet hammer, at no cost.</summary>
    [GalleryPage("power-ups-free")]
    public static void BuildFree() => Start("free_tools");

    /// <summary>Eight blue, green or pink items earn a use of the first three.</summary>
    [GalleryPage("power-ups-charge")]
    public static void BuildCharged() => Start("charged_tools");

    [GalleryPage("boosters")]
    public static void BuildBoosters()
    {
        AssetStore assets = EngineHost.Current.Assets;
        IReadOnlyList<PreLevelBoosterDefinition> boosters = assets.GetAll<PreLevelBoosterDefinition>("boosters");
        foreach (PreLevelBoosterDefinition booster in boosters)
            booster.EnabledForSession = booster.FreeForSession = true;
        Start(BoardStage.Build());
        // Needs the session that Start has just made, and at least one booster definition, since
        // boosters[0] throws on an empty list. The spawn is not awaited.
        assets.Get<PreLevelBoosterSpawnBehaviour>("boosters/add_moves").Spawn(GameSession.Current!, null, slot: 0, order: 0, boosters[0]).Forget();
    }

    [GalleryPage("win_streak_board")]
    public static void BuildWinStreak()
    {
        Variable.Get<IntVariable>("Int_WinStreakThresholdLevel").Value = 1;
        Variable.Get<IntVariable>("Int_WinStreak").Value = 4;
        Start(BoardStage.Build());
    }

    [GalleryPage("highlight-mesh")]
    public static void BuildHighlightMesh()
    {
        Start(BoardStage.Build());
        new SceneObject("Highlight").AddComponent<HighlightMeshTester>().Generate();
    }

    private static void Start(string mode)
    {
        SessionRunner runner = BoardStage.Build();
        // Replaces the runner's modes with this single one, before the other overload calls
        // StartLevel.
        runner.GameModes = [EngineHost.Current.Assets.Get<GameModeAsset>("gallery_modes/" + mode)];
        Start(runner);
    }

    private static void Start(SessionRunner runner)
    {
        LevelV2 level = SpecialsPage.MakeLevel("Power-ups", Size);
        // MakeLevel leaves the goals empty. Three goals of 99 are far from met after a few uses of
        // a tool, so the board stays open for trying more.
        level.Goals = [.. ((string[])["red", "green", "yellow"]).Select(static color =>
            new LevelGoalV2(EngineHost.Current.Assets.Get<ItemChain>("items/chains/" + color).Guid, 99, GoalFlags.Animated))];
        runner.StartLevel(level, GameSessionTriggerType.PlayTest);
    }
}
