using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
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
    private const int SpriteCount = 1500;

    /// <summary>The collecting event writes one over each of its items, and a light ball can take a whole board of them.</summary>
    private const int TextCount = 96;

    /// <summary>One for each box, belt or other area that is drawn as one piece.</summary>
    private const int TilemapCount = 32;

    private const int SpareCount = 2;

    /// <summary>Room for the frame, in cells.</summary>
    private const float SideMargin = 0.13f;

    /// <summary>In slots. Farther than a swipe needs in any direction, so that a press that is none is still a tap.</summary>
    private const float DragThreshold = 0.3f;

    /// <summary>
    /// Builds the board alone and switches it on: the direct way for whoever only plays levels. Nothing follows the end of a
    /// level here.
    /// </summary>
    /// <returns>What plays levels here.</returns>
    public static SessionRunner Build()
    {
        SceneObject root = new(GameScenes.Board, isActive: false);
        SharedScene.AddStates(root.Transform);
        (Camera camera, _, SessionRunner runner) = AddBoard(root.Transform);
        camera.SceneObject.AddComponent<CameraTag>();
        WarningTextCanvas.Add(root.Transform);
        root.SetActive(true);
        return runner;
    }

    /// <summary>The recipe of the scene prefab: the board with the screens around it.</summary>
    public static void BuildScene(SceneObject root)
    {
        root.AddComponent<MainCameraMask>();
        (Camera camera, BoardViewManager view, SessionRunner runner) = AddBoard(root.Transform);
        camera.CullingMask = ~ObjectLayers.Mask(GameScenes.Saga);
        camera.Depth = 5f;
        BoardOverlayView overlay = LevelScreens.Add(root.Transform);
        root.AddComponent<SessionUXFlowController>(c =>
        {
            c.Runner = runner;
            c.Overlay = overlay;
            c.View = view;
        });
    }

    private static (Camera Camera, BoardViewManager View, SessionRunner Runner) AddBoard(Transform root)
    {
        Camera camera = ViewCamera.Add(width: 9f, parent: new SceneObject("Shaker", root).AddComponent<CameraShaker>().Transform);
        foreach (string id in new[] { "Board", "BoardUI" })
            camera.SceneObject.AddComponent<CameraTag>(t => t.CameraId = id);

        new SceneObject("Sprites", root).AddComponent<SpriteRendererPool>(p => p.Capacity = SpriteCount);
        new SceneObject("Texts", root).AddComponent<TextPool>(p => p.Capacity = TextCount);
        new SceneObject("Tiles", root).AddComponent<TilemapPool>(p => p.Capacity = TilemapCount);
        AddSparePools(root);
        PrefabPool[] pools = BoardPools.Add(root);

        SceneObject board = new("Board", root);
        BoardViewManager view = board.AddComponent<BoardViewManager>(static v => (v.SideMargin, v.DragThreshold) = (SideMargin, DragThreshold));
        board.AddComponent<BoardBorderRenderer>();
        new SceneObject("Background", root).AddComponent<BackgroundView>();
        new SceneObject("Effects", root).AddComponent<ParticleSystemContainer>();
        BoardHud.Add(root, camera, view);
        LevelCompletedAnimationPopup.Add(root, camera);
        BoardSound.Add(root);
        SessionRunner runner = SessionRunner.AddTo(board);
        runner.PoolsInScene = pools;
        return (camera, view, runner);
    }

    /// <summary>For effects that bring no template of their own.</summary>
    private static void AddSparePools(Transform root)
    {
        ParticleEffect sparks = EngineHost.Current.Assets.Get<ParticleEffect>("effects/fairy");
        new SceneObject("Trails", root).AddComponent<TrailRendererPool>(p => p.Capacity = SpareCount);
        new SceneObject("Fairy trails", root).AddComponent<FairyTrailPool>(p =>
        {
            p.Capacity = SpareCount;
            p.Effect = sparks;
        });
        new SceneObject("Puppets", root).AddComponent<SkeletonAnimationPool>(p =>
        {
            p.Capacity = SpareCount;
            p.Recipe = SkeletonAnimationHelper.Add;
        });
    }
}
