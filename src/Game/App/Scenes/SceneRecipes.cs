/*
 * Registers a template for each scene prefab, pairing its name with the method that fills its root
 * object. Register only hands these methods over and calls none itself. The names must be the ones
 * used for loading, which is why they come from shared constants.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Screens;
using Tallbrook.Ui;

namespace Tallbrook.App;

/// <summary>How each of the <see cref="GameScenes"/> is built.</summary>
internal static class SceneRecipes
{
    internal static void Register(AssetStore assets)
    {
        assets.Add(ScenePrefab.CreateTemplate(GameScenes.Shared, SharedScene.Build));
        assets.Add(ScenePrefab.CreateTemplate(GameScenes.Main, BuildMain));
        assets.Add(ScenePrefab.CreateTemplate(GameScenes.Saga, SagaScene.Build));
        assets.Add(ScenePrefab.CreateTemplate(GameScenes.Board, BoardStage.BuildScene));
        assets.Add(ScenePrefab.CreateTemplate(CaptainsLeagueSceneManager.SceneReference, LeagueSceneDetails.Build));
    }

    private static void BuildMain(SceneObject root)
    {
        // The sequence manager is added before the home screen's own content.
        new SceneObject("Sequence", root.Transform).AddComponent<MainSequenceManager>();
        MainScene.Build(root);
    }
}
