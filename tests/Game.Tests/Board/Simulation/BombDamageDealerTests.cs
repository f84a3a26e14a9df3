/*
 * Checks which cells a bomb blast hits, when it hits them and what a cover on top lets through.
 * The Blast helper hits a slot and its neighbours without awaiting the end. With no delay per slot
 * the hits land before the call returns, so a test can assert at once; delayed hits need stepped
 * frames. Handlers on single items count the hits and can consume them.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Framework.Async;
using Tallbrook.Game.Tests.Board.Specials;

namespace Tallbrook.Game.Tests.Board.Simulation;

public sealed class BombDamageDealerTests
{
    [Theory]
    [InlineData(0.1f, "0@15 1@10 2@15 3@10 4@0 5@10 6@15 7@10 8@15")]
    [InlineData(0.008f, "0@0 1@0 2@0 3@0 4@0 5@0 6@0 7@0 8@0")]
    public void A_blast_spreads_in_rings_and_keeps_its_cells_empty_for_a_moment(float delayPerSlot, string expected)
    {
        using TestBoard board = TestBoard.From("""
            ybp
            rgr
            grg
            rgr
            """);
        board.FrameSeconds = 0.01;
        double start = board.Host.Clock.Time;
        // Hundredths of a second since the start, which are also frames here because a frame lasts
        // 0.01. Rounding removes the error of adding up fractions.
        int Elapsed() => (int)Math.Round((board.Host.Clock.Time - start) * 100);
        board.Record<BeforeBombDamageEvent>(evt => $"{evt.TargetCell}@{Elapsed()}");
        Blast(board, slot: 4, delayPerSlot);
        // Runs until the nine lower cells are empty. Looking at the middle item of the top row
        // ends the loop too if that item falls early and the awaited picture can no longer come.
        while (board[1, 3].IsValid && board.ToString() != "ybp\n...\n...\n...")
            board.Step();
        int emptyAt = Elapsed();
        while (board.ToString() == "ybp\n...\n...\n...")
            board.Step();
        int held = (int)Math.Round(board.Session.Config.DefaultActionDuration * 100);
        // The gap has to last for DefaultActionDuration, give or take a frame or two: 0.2 seconds
        // would make held 20 and allow 19 to 22.
        Assert.InRange(Elapsed() - emptyAt, held - 1, held + 2);
        board.Settle();
        Assert.Equal("...\n...\n...\nybp", board.ToString());
        // The hits are recorded in order of time; sorting the texts puts them in order of slot, as
        // each slot has one digit.
        Assert.Equal(expected.Split(' '), board.TakeEvents().Order());
    }

    [Theory]
    [InlineData(BoardFlags.None, "cover item")]
    [InlineData(BoardFlags.DisableBombDamageDestroy, "cover item")]
    [InlineData(BoardFlags.DisableReceiveBombDamage, "")]
    [InlineData(BoardFlags.DisableReceiveBombDamage | BoardFlags.AllowReceiveBombDamageBelow, "item")]
    public void What_lies_on_top_decides_who_else_is_hit(BoardFlags flags, string expected)
    {
        using TestBoard board = TestBoard.From("r");
        List<string> hits = [];
        Item cover = board.Cover((0, 0), flags);
        board.On(board[0, 0], (ref BombDamageEvent _) => hits.Add("item"));
        board.On(cover, (ref BombDamageEvent _) => hits.Add("cover"));
        Blast(board, slot: 0);
        Assert.Equal(expected, string.Join(' ', hits));
        // DisableBombDamageDestroy lets the cover feel the hit and pass it on, yet keeps it alive;
        // without flags it is hit and destroyed.
        Assert.Equal(flags != BoardFlags.None, cover.IsValid);
    }

    [Theory]
    [InlineData(BoardFlags.None, true, 2)]
    [InlineData(BoardFlags.None, false, 1)]
    [InlineData(BoardFlags.DisableMultipleBombDamage, true, 1)]
    public void A_large_obstacle_shields_all_its_cells_and_may_take_one_hit_only(BoardFlags flags, bool stands, int expected)
    {
        using TestBoard board = TestBoard.From("rg");
        int hitCount = 0;
        Item cover = board.Cover((0, 0), flags, width: 2);
        board.On(cover, (ref BombDamageEvent evt) =>
        {
            hitCount++;
            evt.IsConsumed = true;
            if (!stands)
                board.Session.ItemManager.DestroyItem(cover);
        });
        Blast(board, slot: 0);
        board.Settle();
        // The items stay in all three cases. Even when the first hit destroys the cover, the blast
        // must not reach the item under its second cell.
        Assert.Equal((expected, "rg"), (hitCount, board.ToString()));
    }

    [Theory]
    [InlineData(false, ".")]
    [InlineData(true, "r")]
    public void A_single_slot_is_hit_at_once_and_tells_whether_it_was_shielded(bool shields, string expected)
    {
        using TestBoard board = TestBoard.From("r");
        board.On(board.Cover((0, 0)), (ref BombDamageEvent evt) => evt.IsConsumed = shields);
        // No frame is stepped between the call and the board check, so the hit has to be complete
        // when the method returns.
        Assert.Equal(shields, board.Session.GetSystem<BombDamageDealer>()!.ApplyBombDamageSingle(slot: 0, damage: 1));
        Assert.Equal(expected, board.ToString());
    }

    [Fact]
    public void A_blast_ends_with_its_session()
    {
        using TestBoard board = TestBoard.From("rgbyp");
        Blast(board, slot: 0, delayPerSlot: 0.1f);
        board.Step(10);
        board.Runner.StartLevel(board.Session.Level, GameSessionTriggerType.PlayTest);
        // The new session starts with all five items, so a hit left over from the old blast would
        // show up as a gap.
        board.Settle();
        Assert.Equal("rgbyp", board.ToString());
    }

    private static void Blast(TestBoard board, int slot, float delayPerSlot = 0f) =>
        board.Session.GetSystem<BombDamageDealer>()!
            .ApplyBombDamage(slot, RangeParameters.Square_0_1, damage: 1, default, delayPerSlot, new BlastOptions()).Forget();
}
