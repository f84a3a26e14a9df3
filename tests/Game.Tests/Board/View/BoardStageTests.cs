/*
 * Checks parts of the stage around the board: camera, cell renderers, the text pool, the score
 * bar, timelines and fading popups. Some tests ask systems of the session or the scene's
 * container, while others build small scene objects by hand and let the board's frames drive them.
 * Every test gets a new board of four slots, the last of them a gap, and disposing it checks the
 * log and what is left behind.
 */
using System.Numerics;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Platform;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class BoardStageTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("r#\ngb");

    private GameSession Session => m_board.Session;

    public void Dispose() => m_board.Dispose();

    [Fact]
    public void The_screen_stays_where_it_was_measured_and_a_broken_rotation_is_mended()
    {
        m_board.Settle();
        BoardCameraManager manager = Session.GetSystem<BoardCameraManager>()!;
        Transform camera = BoardScene.Container.Resolve<Camera>().Transform;
        Vector3 corner = manager.ClampWorldPosInScreen(new Vector3(99f, 99f, 3f));

        // No frame passes before the next call, so an equal corner shows that clamping uses what
        // was measured before and doesn't ask the camera.
        camera.LocalPosition += Vector3.UnitX;
        Assert.Equal(corner, manager.ClampWorldPosInScreen(new Vector3(99f, 99f, 3f)));

        camera.LocalRotation = new Quaternion(float.NaN, 0f, 0f, 1f);
        m_board.Step();
        Assert.Equal(Quaternion.Identity, camera.LocalRotation);
    }

    [Fact]
    public void Cells_have_renderers_of_their_own_only_on_request()
    {
        SlotRenderer cells = Session.GetSystem<SlotRenderer>()!;
        // The slots run from 0 to 3, so 4 is the first one out of range. The error is also logged
        // and has to be taken below.
        Assert.Contains("Slot with id 4 is out of range", Assert.ThrowsAny<Exception>(() => cells.SetSlotColor(4, Color.White)).Message, StringComparison.Ordinal);
        Assert.Null(cells.GetSlotGraphic(0));
        Assert.Single(m_board.TakeErrors());

        // The setting takes effect with the next start of the level. The same system object serves
        // that session too, so cells can still be asked; its last entry is null for the gap.
        m_board.Host.Data.Fill(cells, """{ "m_combineMeshes": false }""", "test");
        m_board.Runner.StartLevel(Session.Level, GameSessionTriggerType.PlayTest);
        Assert.Equal([true, true, true, false], cells.GetSlotRenderers()!.Select(cell => cell is not null));
    }

    [Fact]
    public void A_renderer_that_was_given_back_disabled_is_seen_by_the_next_one()
    {
        TextPool pool = BoardScene.Container.Resolve<TextPool>();
        Component text = pool.Rent();
        text.Enabled = false;
        pool.ResetPool();
        Assert.True(pool.Rent().Enabled);
        // Gives the second text back too, before the board looks for leftovers.
        pool.ResetPool();
    }

    [Theory]
    [InlineData(500, 0.15f)]
    [InlineData(1500, 0.45f)]
    [InlineData(9000, 1f)]
    public void The_score_bar_reaches_each_star_at_its_threshold(float score, float fill)
    {
        // Adds to the properties instead of replacing them, since they already hold the level's
        // flags. With these thresholds 500 gives 0.15 and 1500 gives 0.45, where an even share of
        // 3000 would give 0.167 and 0.5.
        Session.Level.Properties!.Data = [.. Session.Level.Properties.Data ?? [], new("star_0", "1000"), new("star_1", "2000"), new("star_2", "3000")];
        SpriteImage bar = new SceneObject("bar", isActive: false).AddComponent<SpriteImage>();
        ScoreView view = new SceneObject("score").AddComponent<ScoreView>(v => v.FillImage = bar);
        view.Prepare(Session);
        view.SetScore(score);
        m_board.Step(120);
        // Once the bar has arrived, the view also disables itself.
        Assert.Equal((fill, false), (MathF.Round(bar.FillAmount, 3), view.Enabled));
    }

    [Fact]
    public void A_timeline_gives_its_feedback_when_its_time_has_come()
    {
        SceneObject owner = new("timeline");
        Feedback shake = new() { CameraShakeDurationMultiplier = 1f, CameraShakeStrengthMultiplier = 1f };
        FeedbackTrack track = owner.AddComponent<FeedbackTrack>(t => t.Clips = [new FeedbackPlayableAsset { Start = 0.5f, Feedback = shake }]);
        owner.AddComponent<TimelinePlayer>(p => p.Clip = track.AddTo(new AnimationClip("still", 2f, isLooping: false, []))).Play();

        // The calls run from left to right and their frames add up: 25 is before the start at 0.5
        // seconds, 35 is just after it, and at 75 the shake is over.
        Assert.Equal([false, true, false], [IsShakenAfter(25), IsShakenAfter(10), IsShakenAfter(40)]);

        bool IsShakenAfter(int frames)
        {
            m_board.Step(frames);
            return CameraShaker.Instance!.Transform.LocalPosition != Vector3.Zero;
        }
    }

    [Fact]
    public void Sprites_fade_from_the_alpha_that_they_had()
    {
        SceneObject popup = new("popup");
        SpriteRenderer sprite = new SceneObject("sprite", popup.Transform).AddComponent<SpriteRenderer>(r => r.Color = Color.White.WithAlpha(0.8f));
        PopupSpriteAlphaGroup group = popup.AddComponent<PopupSpriteAlphaGroup>();
        group.OnHide();
        group.SetAlpha(0.5f);
        // The group scales the sprite's own alpha instead of replacing it: 0.8 * 0.5 = 0.4.
        Assert.Equal(0.4f, sprite.Color.A);
    }
}
