/*
 * Tests how the win streak is counted and lost, and the chest that gives its rewards at the start
 * of a level. WinStreakManager.Shared and GlobalInputBlocker.Instance are shared objects, so Start
 * sets level, progress and streak through variables before the board is made, then restarts the
 * session. Counting tests turn the feature off with streak_enabled and send events; chest tests
 * leave it on and step the board.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.WinStreak;
using Tallbrook.Economy;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Game.Tests.Economy;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Board;

public sealed class WinStreakTests
{
    private const string Rows = "rgby\nbyrg\nrgby";

    /// <summary>
    /// Level 9 lies below the threshold of 10, and level 12 with 13 reached is a replay, so neither
    /// adds to the streak. Level 10 takes it from 3 to 4, and level 12 from 4 to 5, where the
    /// reward doubles.
    /// </summary>
    [Theory]
    [InlineData(9, 9, 0, 0, false)]
    [InlineData(12, 13, 2, 2, false)]
    [InlineData(10, 10, 3, 4, false)]
    [InlineData(12, 12, 4, 5, true)]
    public void A_new_win_from_the_threshold_on_counts_and_leaving_afterwards_costs_no_streak(int level, int reached, int before, int after, bool doubles)
    {
        using TestBoard board = Start(level, reached, before, isEnabled: false);
        LevelSuccessEvent win = new(level);
        // The win is handed to the manager alone; the quit that follows goes out globally and must
        // not undo it. win_streak_raw becomes 1 in all four cases, also where RawStreak stays as
        // it was.
        WinStreakManager.Shared.OnEventReceived(ref win);
        EventManager.Global.SendEvent(new LevelQuitEvent());
        Assert.Equal((after, doubles, 1), (WinStreakManager.Shared.RawStreak, WinStreakManager.Shared.Has2xStreakReward, Config.Get("win_streak_raw", 0)));
    }

    [Fact]
    public void The_panel_names_the_first_level_that_counts()
    {
        using TestHome home = new();
        List<UiText> texts = [];
        home.Host.Host.World.FindAll(texts, includeInactive: true);
        Assert.Contains(texts, static text => text.Text == "Unlocks at Level 10!");
    }

    [Fact]
    public void Declining_moves_and_then_quitting_is_one_loss()
    {
        using TestBoard board = Start(12, 12, 3, isEnabled: false);
        // Both events tell of the same lost level, so the second must not cost another life or
        // count another loss.
        EventManager.Global.SendEvent(new AddMovesPopUpClosedEvent());
        EventManager.Global.SendEvent(new LevelQuitEvent());
        Assert.Equal((0, 1, 4), (WinStreakManager.Shared.RawStreak, Config.Get("lose_streak_raw", 0), UserInventory.Default.Lives));
    }

    /// <summary>
    /// A streak of 1 gives a line piece, 3 adds a second piece, and 7 gives "*" and two extra
    /// moves, 99 + 2 = 101.
    /// </summary>
    [Theory]
    [InlineData(0, "", 99)]
    [InlineData(1, "|", 99)]
    [InlineData(3, "+|", 99)]
    [InlineData(7, "*", 101)]
    public void The_chest_throws_its_step_within_four_seconds_and_gives_everything_back(int streak, string pieces, int moves)
    {
        using TestBoard board = Start(12, 12, streak);
        board.Step(4 * 60);
        // A line piece may lie either way, so '-' is counted as '|'. Sorting makes the result
        // independent of where the pieces landed.
        Assert.Equal(pieces, string.Concat(board.ToString().Replace('-', '|').Where("|*+o".Contains).Order()));
        Assert.Equal((moves, true, false), (board.Session.MoveCounter.MovesLeft, WinStreakManager.Shared.RewardSequenceCompleted, GlobalInputBlocker.Instance.IsBlocked));
    }

    [Fact]
    public void Neither_a_full_board_nor_the_end_of_the_session_leaves_the_screen_blocked()
    {
        using (TestBoard full = Start(12, 12, 4, rows: "r11\n111"))
        {
            full.Step(60);
            Assert.Equal((false, true), (GlobalInputBlocker.Instance.IsBlocked, full.Session.InputManager.InputEnabled));
        }

        using TestBoard board = Start(12, 12, 4);
        board.Step(80);
        // The sequence must still be blocking input at this point, or ending the session would not
        // show that the block is lifted.
        Assert.True(GlobalInputBlocker.Instance.IsBlocked);
        board.Runner.EndSession(quit: false, appQuit: false);
        board.Step(120);
        Assert.False(GlobalInputBlocker.Instance.IsBlocked);
    }

    private static TestBoard Start(int level, int reached, int streak, bool isEnabled = true, string rows = Rows)
    {
        TestBoard board = TestBoard.From(rows, setUp: _ =>
        {
            // These values have to be in place before the session that reads them starts, hence
            // the setUp callback.
            Variable.Get<IntVariable>("Int_CurrentLevel").Value = level;
            Variable.Get<IntVariable>("Int_MaxReachedLevel").Value = reached;
            Variable.Get<IntVariable>("Int_WinStreak").Value = streak;
            Config.Set("streak_enabled", isEnabled);
            GlobalInputBlocker.Instance.SetBlockable(true);
        });
        // The first session of a test board gets nothing to start with.
        board.Restart();
        return board;
    }
}
