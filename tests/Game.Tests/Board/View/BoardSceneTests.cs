/*
 * Checks the scenery of a level: the camera's slide, the mesh of the cells, particle effects,
 * highlights, the frame and the background. The tests find renderers and effects by searching the
 * world, or ask a session's system, and then step a fixed number of frames to compare states in
 * time. Each test has a board of its own, and disposing it runs the closing checks of TestBoard.
 * Some tests start the level again, after which Session refers to the new session.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Board.View;

/// <summary>What a level shows besides its items.</summary>
public sealed class BoardSceneTests : IDisposable
{
    /// <summary>
    /// Dropping the overrides gives the camera back its slide, which TestBoard otherwise cuts to
    /// zero. Ten of the twelve slots are cells; slots 5 and 11 are gaps.
    /// </summary>
    private readonly TestBoard m_board = TestBoard.From("""
        rgr#
        g#gr
        rgrb
        """, setUp: level => level.SystemOverrides = null);

    private static int PopBlue => EngineHost.Current.Assets.Get<ParticleSystemReference>("particles/pop_blue").Id;

    private GameSession Session => m_board.Session;

    public void Dispose() => m_board.Dispose();

    [Fact]
    public void The_board_slides_in_and_fits_every_view()
    {
        SessionRunner.Instance.StartLevel(Session.Level, GameSessionTriggerType.Retry);
        // Recording has to follow the start, because it listens to the session that is current at
        // that moment.
        m_board.Record<InitializeBoardPlayableEvent>();
        Assert.False(IsInView(0));
        // After 25 frames, or 0.42 seconds, the board is still sliding; after 35, or 0.58 seconds,
        // it has become playable once.
        m_board.Step(25);
        Assert.Empty(m_board.TakeEvents());
        m_board.Step(10);
        Assert.Single(m_board.TakeEvents());
        Assert.True(IsInView(0));

        Vector2 size = ViewCamera.Main.WorldSize;
        m_board.Host.View.Resize(900, 2000);
        m_board.Step();
        // A taller view keeps the width of the world and shows more of its height.
        Assert.Equal(size.X, ViewCamera.Main.WorldSize.X, 0.001f);
        Assert.True(ViewCamera.Main.WorldSize.Y > size.Y);
    }

    [Fact]
    public void A_level_that_ends_while_it_slides_in_never_becomes_playable()
    {
        SessionRunner.Instance.StartLevel(Session.Level, GameSessionTriggerType.Retry);
        m_board.Step(10);
        // Ten frames are 0.17 seconds, well within the slide. If the first slide ran on into the
        // new session, a second event could be heard.
        SessionRunner.Instance.StartLevel(Session.Level, GameSessionTriggerType.Retry);
        m_board.Record<InitializeBoardPlayableEvent>();
        m_board.Step(60);
        Assert.Single(m_board.TakeEvents());
    }

    [Fact]
    public void Every_cell_has_a_tile_that_a_cover_can_open()
    {
        m_board.Step();
        Mesh mesh = Find<SpriteMeshRenderer>(r => r.RenderedMesh?.Name == "BoardMesh").RenderedMesh!;
        // Each of the ten cells takes four corners and two triangles.
        Assert.Equal((10 * 4, 10 * 6), (mesh.Vertices.Count, mesh.Indices.Count));

        CellMesh cells = new(m_board.Host.Assets.Get<Sprite>("board/cell"));
        cells.Build(Session.BoardViewManager, [true, false, true, true], 2);
        // Slot 1 has no tile, so only the four corners of slot 2 turn clear. In rows of two, slot
        // 2 is column 0, row 1, which puts its first corner at (-0.5, 0.5).
        cells.SetTransparent(1, true);
        cells.SetTransparent(2, true);
        Assert.Equal([0f, 0f, 0f, 0f], cells.Mesh.Vertices.Where(v => v.Color.A < 1f).Select(v => v.Color.A));
        Assert.Equal(new Vector2(-0.5f, 0.5f), cells.Mesh.Vertices.First(v => v.Color.A < 1f).Position.AsVector2());
        cells.SetTransparent(2, false);
        Assert.All(cells.Mesh.Vertices, v => Assert.Equal(1f, v.Color.A));
    }

    [Fact]
    public void Effects_play_at_several_places_at_once_and_leave()
    {
        ParticleSystemManager effects = Session.GetSystem<ParticleSystemManager>()!;
        Assert.True(effects.TryPlaySystemAt(PopBlue, Vector3.Zero));
        ParticleSystem system = Find<ParticleSystem>(s => s.Count > 0);
        int count = system.Count;
        m_board.Step(3);
        Assert.True(effects.TryPlaySystemAt(PopBlue, new Vector3(3f, 2f, 0f)));
        // One system holds both bursts, and none of the first has died after three frames. As they
        // are 3 units apart, its bounds grow beyond 2.5.
        Assert.Equal(2 * count, system.Count);
        Assert.True(system.Bounds.Size.X > 2.5f);

        m_board.Step(120);
        Assert.False(system.SceneObject.ActiveInHierarchy);
        Assert.False(effects.TryPlaySystemAt(-7, Vector3.Zero));
        // The unknown id is logged as well as refused. Taking that entry keeps Dispose from
        // failing the test.
        Assert.Single(m_board.TakeErrors());
    }

    [Fact]
    public void Cells_flash_once_and_fade()
    {
        CellHighlightManager highlights = Session.GetSystem<CellHighlightManager>()!;
        Color color = new(1f, 0f, 0f, 0.5f);
        highlights.AddHighlight(0, color, durationMultiplier: 2f, idleDuration: 0.2f);
        // Slot 0 is already flashing and keeps its first colour. Slot 5 is a gap: column 1, row 1,
        // so 1 + 1 * 4.
        highlights.AddHighlight(0, Color.White);
        highlights.AddHighlight(5, Color.White);
        SpriteMeshRenderer cell = Find<SpriteMeshRenderer>(r => r.Sprite?.Name == "board/cell_highlight");
        // The colour holds for the idle time, 12 frames or 0.2 seconds. After 15 more the alpha is
        // a quarter of 0.5, and after 44 in all the sprite is gone.
        m_board.Step(12);
        Assert.Equal(color, cell.Color);
        m_board.Step(15);
        Assert.Equal(0.125f, cell.Color.A, 0.02f);
        m_board.Step(17);
        Assert.Null(cell.Sprite);
    }

    [Fact]
    public void The_frame_glows_while_a_power_up_waits_for_its_target()
    {
        BoardBorder[] borders = [.. FindAll<BoardBorder>()];
        Assert.Equal(2, borders.Length);
        EventManager events = EventManager.Global;
        events.SendEvent(new PowerUpExecutionStartedEvent(ignoreMaskedBorder: true));
        Assert.All(borders, border => Assert.False(border.IsHighlighted));
        events.SendEvent(new PowerUpExecutionStartedEvent(ignoreMaskedBorder: false));
        Assert.All(borders, border => Assert.True(border.IsHighlighted));
        events.SendEvent(new PowerUpExecutionFinishedEvent());
        Assert.All(borders, border => Assert.False(border.IsHighlighted));
    }

    [Fact]
    public void The_background_follows_the_player_through_the_town()
    {
        // An index below zero still has to lead to a place.
        foreach ((int area, string place) in new[] { (2, "garden_bridge"), (7, "evening_harbour"), (-1, "morning_quay") })
        {
            Config.Set("attack_current_scene_index", area);
            m_board.Step(2);
            Assert.Equal(place, BoardBackgroundImageService.Instance.CurrentPlace!.Name);
        }
    }

    private static bool IsInView(int slot)
    {
        Vector3 place = ViewCamera.Main.WorldToViewport(GameSession.Current!.BoardViewManager.GetSlotWorldPosition(slot));
        return place.X is > 0f and < 1f && place.Y is > 0f and < 1f;
    }

    /// <summary>
    /// Gives the first match, or null if there is none, which shows only where the caller uses it.
    /// </summary>
    private T Find<T>(Predicate<T> predicate)
        where T : class => FindAll<T>().Find(predicate)!;

    private List<T> FindAll<T>()
        where T : class
    {
        List<T> found = [];
        m_board.Host.World.FindAll(found);
        return found;
    }
}
