using Tallbrook.App.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Platform;
using Tallbrook.Screens;
using Tallbrook.Ui;

namespace Tallbrook.App;

/// <summary>
/// The scene in which levels are played. One camera draws all of it, so that whatever leaves the board sorts with what lies
/// around it.
/// </summary>
internal static class BoardStage
{
    /// <summary>The largest boards have 15 by 15 slots, with a few pictures in each.</summary>
    private const int SpriteCount = 750;

    /// <summary>Seldom used: what counts down on the board.</summary>
    private const int TextCount = 16;

    /// <summary>One for each kind of tiles that cover cells together.</summary>
    private const int TilemapCount = 4;

    /// <summary>Room for the frame, in cells.</summary>
    private const float SideMargin = 0.13f;

    /// <summary>Builds the scene and starts the player's next level.</summary>
    public static void Play()
    {
        Build();
        LevelRelay.Add(ViewCamera.Main);
        EventManager.Global.SendEvent(new SessionStartRequest(null, GameSessionTriggerType.Start));
    }

    /// <returns>What plays levels here.</returns>
    public static SessionRunner Build()
    {
        Camera camera = ViewCamera.Add(width: 9f);
        foreach (string id in new[] { "Main", "Board", "BoardUI" })
            camera.SceneObject.AddComponent<CameraTag>(t => t.CameraId = id);
        camera.Transform.SetParent(new SceneObject("Shaker").AddComponent<CameraShaker>().Transform);

        new SceneObject("Sprites").AddComponent<SpriteRendererPool>(p => p.Capacity = SpriteCount);
        new SceneObject("Texts").AddComponent<TextPool>(p => p.Capacity = TextCount);
        new SceneObject("Tiles").AddComponent<TilemapPool>(p => p.Capacity = TilemapCount);
        PrefabPool[] pools = BoardPools.Add();

        SceneObject board = new("Board");
        BoardViewManager view = board.AddComponent<BoardViewManager>(v => v.SideMargin = SideMargin);
        board.AddComponent<BoardBorderRenderer>();
        new SceneObject("Background").AddComponent<BackgroundView>();
        new SceneObject("Effects").AddComponent<ParticleSystemContainer>();
        BoardHud.Add(camera, view);
        new SceneObject("States").AddComponent<UIStateManager>();
        LevelCompletedAnimationPopup.Add(camera);
        BoardSound.Add();
        SessionRunner runner = SessionRunner.AddTo(board);
        runner.PoolsInScene = pools;
        return runner;
    }
}
