/*
 * Checks which sounds the board game plays by watching the audio sources of the running world. A
 * test draws a board, acts through a swipe, a direct call or an event, and then calls Listen,
 * which steps the game and returns the clip names of the sources that have turned up. The sources
 * seen last stay in m_playing between calls, so a test can listen several times and gets only what
 * is new each time.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.PowerUps;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.Platform;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class AudioManagerTests
{
    private AudioSource[] m_playing = [];

    [Fact]
    public void A_failed_swap_is_heard_there_and_back()
    {
        using TestBoard board = TestBoard.From("""
            rgb
            gbr
            """);
        board.Swipe((0, 0), (1, 0));
        Assert.Equal(["board/swap", "board/swap_fail"], Listen(board, seconds: 1));
    }

    [Fact]
    public void Matches_rise_with_the_cascade_and_those_with_a_reward_are_heard_by_what_they_make()
    {
        using TestBoard board = TestBoard.From("""
            .yy.
            ybgp
            ggbb
            """);
        // The swap puts g g g into the bottom row. What falls makes b b b there and then y y y, so
        // one move gives three matches. Nothing refills the board, so the cascade ends with p left
        // over.
        board.Swipe((2, 0), (2, 1));
        Assert.Equal(["board/match_1", "board/match_2", "board/match_3"], Listen(board, seconds: 4).Where(n => n.StartsWith("board/match", StringComparison.Ordinal)));
        board.Session.EventManager.SendEvent(new ManualMatchCompletedEvent(new() { Reward = TestBoard.TemplateOf('*').Guid }, 0, default, []));
        Assert.Empty(Listen(board, seconds: 0.1));
    }

    [Fact]
    public void Destroyed_items_are_heard_unless_they_say_otherwise()
    {
        using TestBoard board = TestBoard.From("rgbyp");
        board.LeavesGraphics = true;
        board[0, 0].AddFlags(BoardFlags.DisableSounds);
        board.Session.ItemManager.DestroyItem(board[0, 0]);
        board.Session.ItemManager.DestroyItem(board[1, 0], isInternal: true);
        Assert.Empty(Listen(board, seconds: 0.2));
        // Two items destroyed in the same frame share one sound, since two sources would give two
        // names.
        board.Session.ItemManager.DestroyItem(board[2, 0]);
        board.Session.ItemManager.DestroyItem(board[3, 0]);
        Assert.Equal(["board/item_pop"], Listen(board, seconds: 0.2));
    }

    [Fact]
    public void A_power_up_is_heard_again_when_it_ends_even_after_the_level()
    {
        using TestBoard board = TestBoard.From("rgb");
        AudioClip Clip(string name) => board.Host.Assets.Get<AudioClip>(name);
        board.Session.EventManager.SendEvent(new PowerUpSoundEvent(
            new PowerUp_Hammer { AudioClipOnUse = Clip("board/swap"), AudioClipOnFinish = Clip("board/land"), AudioClipOnFinishDelay = 0.5f }));
        // The second sound is due after 0.5 seconds: 0.4 pass within the session and the rest
        // after its end.
        Assert.Equal(["board/swap"], Listen(board, seconds: 0.4));
        board.Runner.EndSession(quit: true, appQuit: false);
        Assert.Equal(["board/land"], Listen(board, seconds: 0.2));
    }

    [Fact]
    public void Winning_is_heard()
    {
        using TestBoard board = TestBoard.From("rgb");
        EventManager.Global.SendEvent(new TriggerLevelCompletedPopUpEvent(3));
        Assert.Equal(["events/fanfare"], Listen(board, seconds: 0.1));
    }

    /// <summary>The names of the sounds that begin in that time, music aside.</summary>
    private string[] Listen(TestBoard board, double seconds)
    {
        List<string> names = [];
        for (double time = 0; time < seconds; time += board.FrameSeconds)
        {
            // Looks before it steps, so the first look catches what began during a swipe and still
            // sounds. What begins in the last step is left to the next call.
            AudioSource[] now = [.. SoundingHost.FindSources(EngineHost.Current.World)];
            names.AddRange(now.Where(s => !m_playing.Contains(s)).Select(s => s.Clip!.Name));
            m_playing = now;
            board.Step();
        }

        return [.. names];
    }
}
