using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Screens;

namespace Tallbrook.App;

/// <summary>The scene prefabs of the game and their groups.</summary>
public static class GameScenes
{
    /// <summary>What a level and the home screen both need. It is never switched off.</summary>
    public const string Shared = "Shared";

    /// <summary>The pages and bars of the home screen.</summary>
    public const string Main = "Main";

    /// <summary>The town.</summary>
    public const string Saga = "Saga";

    /// <summary>Where levels are played; a scene prefab, and the group that holds only it.</summary>
    public const string Board = "Board";

    /// <summary>The group of <see cref="Main"/> and <see cref="Saga"/>.</summary>
    public const string Meta = "Meta";

    internal static void Register(AssetStore assets)
    {
        assets.Add(ScenePrefab.CreateTemplate(Shared, SharedScene.Build));
        assets.Add(ScenePrefab.CreateTemplate(Main, BuildMain));
        assets.Add(ScenePrefab.CreateTemplate(Saga, SagaScene.Build));
        assets.Add(ScenePrefab.CreateTemplate(Board, BoardStage.BuildScene));
        assets.Add(ScenePrefab.CreateTemplate(CaptainsLeagueSceneManager.SceneReference, LeagueSceneDetails.Build));
    }

    internal static void RegisterGroups()
    {
        ScenePrefabManager.AddToSceneGroup(Meta, Main);
        ScenePrefabManager.AddToSceneGroup(Meta, Saga);
        ScenePrefabManager.AddToSceneGroup(Board, Board);
    }

    private static void BuildMain(SceneObject root)
    {
        new SceneObject("Sequence", root.Transform).AddComponent<MainSequenceManager>();
        MainScene.Build(root);
    }
}
