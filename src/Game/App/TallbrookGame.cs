using Tallbrook.App.Gallery;
using Tallbrook.Board.Specials;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.App;

/// <summary>What the running engine is asked to play.</summary>
public static class TallbrookGame
{
    public const string FirstScene = "board";

    private static readonly Dictionary<string, Action> s_scenes = new()
    {
        [FirstScene] = BoardStage.Play,
        ["gallery/animations"] = AnimationsPage.Build,
        ["gallery/boards"] = BoardsPage.Build,
        ["gallery/buttons"] = ButtonsPage.Build,
        ["gallery/eases"] = EasesPage.Build,
        ["gallery/effects"] = EffectsPage.Build,
        ["gallery/hud"] = HudPage.Build,
        ["gallery/items"] = ItemsPage.Build,
        ["gallery/letters"] = LettersPage.Build,
        ["gallery/motion"] = MotionPage.Build,
        ["gallery/obstacles"] = ObstaclesPage.Build,
        ["gallery/popup"] = PopupPage.Build,
        ["gallery/specials"] = SpecialsPage.BuildSingles,
        ["gallery/combos"] = SpecialsPage.BuildPairs,
        ["gallery/sprites"] = SpritesPage.Build,
        ["gallery/text"] = TextPage.Build,
        ["gallery/trails"] = TrailsPage.Build,
        ["gallery/world_ui"] = WorldUiPage.Build,
    };

    public static IEnumerable<string> SceneNames => s_scenes.Keys;

    /// <summary>Called once, before the first frame.</summary>
    /// <param name="scene">One of the <see cref="SceneNames"/>.</param>
    public static void Start(EngineHost host, string scene)
    {
        GameLayers.Define();
        SpecialPieces.Register(host.Assets);
        FrameworkBoot.Run(host, typeof(TallbrookGame).Assembly, () => host.World.LoadScene(scene, SceneLoadMode.Single, _ => s_scenes[scene]()));
        RenderingUtility.WarmUpShaders().Forget();
    }
}
