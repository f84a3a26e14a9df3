using Tallbrook.App.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Specials;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Platform;
using Tallbrook.Screens;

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

    /// <summary>Islands and holes of an ordinary level.</summary>
    private const int BorderCount = 4;

    /// <summary>Goal items that a large blast sends off together.</summary>
    private const int FlightCount = 16;

    /// <summary>The moves that are left set out one after the other.</summary>
    private const int FairyCount = 8;

    /// <summary>Of each kind, on the board and going off.</summary>
    private const int SpecialPieceCount = 10;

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
        PrefabPool borders = AddPool(BoardBorder.Template, BorderCount);
        PrefabPool shadows = AddPool(ShadowController.Template, FlightCount);
        PrefabPool fairies = AddPool(MoveFairy.Template, FairyCount);
        PrefabPool tickets = AddPool(RemainingMovesRewardGoldCounter.TicketTemplate, FlightCount);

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
        IEnumerable<PrefabPool> specialPieces = SpecialPieces.Templates.Select(static template => AddPool(template, SpecialPieceCount));
        runner.PoolsInScene = [borders, shadows, fairies, tickets, .. specialPieces];
        return runner;
    }

    private static PrefabPool AddPool(PoolTemplate template, int capacity) =>
        new SceneObject("Pool_" + template.Name).AddComponent<PrefabPool>(p =>
            (p.Template, p.MinCapacity, p.MaxCapacity) = (template, capacity, capacity));
}
