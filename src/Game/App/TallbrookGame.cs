using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Platform;
using Tallbrook.Screens;
using Tallbrook.Ui;

namespace Tallbrook.App;

/// <summary>Starts the game in a running engine. Called once, before the first frame.</summary>
public static class TallbrookGame
{
    public static void Start(EngineHost host) => Start(host, SplashScreen.SceneName, SplashScreen.Build);

    /// <summary>Starts with the board alone, on which nothing is played yet.</summary>
    public static void StartAtBoard(EngineHost host) => Start(host, GameScenes.Board, static () => BoardStage.Build());

    /// <summary>Starts the game's services, but shows another scene than the game's first.</summary>
    public static void Start(EngineHost host, string scene, Action build)
    {
        GameLayers.Define();
        BoardPools.Register(host.Assets);
        SceneRecipes.Register(host.Assets);
        FrameworkBoot.Run(host, typeof(TallbrookGame).Assembly, () =>
        {
            DeviceBoot.Run();
            Notificator.Add();
            CaptainsLeagueUtility.RegisterHooks();
            host.World.LoadScene(scene, SceneLoadMode.Single, _ => build());
        });
        RenderingUtility.WarmUpShaders().Forget();
    }
}
