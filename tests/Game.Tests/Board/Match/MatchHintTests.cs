/*
 * Checks when move hints appear, in which order, and what ends them. Play sets up a settled board,
 * StepToHint runs it until the next hint shows or six seconds are over, and GetHint turns the
 * hinted items into text such as "0 1 3 7v". It finds them by their sorting offset and reads the
 * direction from their position offset, so the tests depend on how hints are drawn and not on the
 * solver's result.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Board.Match;

public sealed class MatchHintTests
{
    /// <summary>A red item can move down for a line of four, a green one up for a line of three.</summary>
    private const string TwoMoves = """
        ggbyp
        ypgbr
        bbryg
        rryrp
        """;

    /// <summary>
    /// Slots count from the lower left, five to a row. Slot 7 is the r at (2, 1); moved down, it
    /// completes rrrr in slots 0 to 3.
    /// </summary>
    private const string BestMove = "0 1 3 7v";
    /// <summary>
    /// Slot 12 is the g at (2, 2), which moves up between 15 and 16 for ggg.
    /// </summary>
    private const string OtherMove = "12^ 15 16";

    [Fact]
    public void A_player_who_hesitates_sees_one_move_after_the_other()
    {
        using TestBoard board = Play();
        // The call comes first in the tuple because it sets the wait that is tested after it.
        Assert.Equal((BestMove, true), (StepToHint(board, out double wait), wait is > 2.9 and < 5.1));
        Assert.Equal((OtherMove, 5d), (StepToHint(board, out wait), Math.Round(wait)));
        // With both moves shown, the hints start over with the best.
        Assert.Equal((BestMove, 5d), (StepToHint(board, out wait), Math.Round(wait)));

        board.Swipe((2, 1), (2, 0));
        Assert.Equal("", GetHint(board));
        board.Settle();
        // Items have fallen, so the slots differ from before; only the number of hinted items is
        // compared.
        Assert.Equal(OtherMove.Split(' ').Length, StepToHint(board, out wait).Split(' ').Length);
        Assert.InRange(wait, 2.9, 5.1);
    }

    [Fact]
    public void Whoever_wants_no_hints_gets_none()
    {
        using TestBoard board = Play();
        StepToHint(board, out _);
        BoolVariable setting = Variable.Get<BoolVariable>("Bool_HintsEnabled")!;
        setting.Value = false;
        // No frame is stepped before this: switching the setting off must clear the hint at once.
        Assert.Equal("", GetHint(board));
        Assert.Equal("", StepToHint(board, out _));
        setting.Value = true;
        Assert.Equal(BestMove, StepToHint(board, out _));
    }

    [Fact]
    public void A_hint_ends_with_its_items_and_with_the_level()
    {
        using TestBoard board = Play();
        StepToHint(board, out _);
        // Slot 0 belongs to the hinted move, so its loss must end the hint.
        board.Session.ItemManager.DestroyItem(board[0, 0]);
        board.Step();
        Assert.Equal("", GetHint(board));

        board.Settle();
        StepToHint(board, out _);
        // Sent by hand: hints must stop once the level is won, come back when moves are added, and
        // begin with the best move in a new level.
        board.Session.EventManager.SendEvent(default(WinConditionsSatisfiedEvent));
        Assert.Equal("", StepToHint(board, out _));
        board.Session.EventManager.SendEvent(new LevelFail_AddMovesEvent(5));
        Assert.NotEqual("", StepToHint(board, out _));
        board.Runner.StartLevel(board.Session.Level, GameSessionTriggerType.PlayTest);
        Assert.Equal(BestMove, StepToHint(board, out _));
    }

    [Fact]
    public void Two_special_pieces_side_by_side_come_first()
    {
        using TestBoard board = Play(TwoMoves.Replace("bbr", "-*r", StringComparison.Ordinal));
        // Six seconds at 1/30 s a frame, enough for the first hint.
        board.Step(180);
        // The two lean towards each other: the left one to the right, the right one to the left.
        Assert.Equal([0.25f, -0.25f], GetLargestLeans(board, 0, 1));

        GraphicHandle rocket = board.Session.GraphicManager.GetOwnedHandle(board[0, 1]);
        int frontLayer = board.Session.GraphicManager.GetGraphic(rocket).SortingLayerValueOffset;
        board.Tap((0, 1));
        Assert.Equal(frontLayer, board.Session.GraphicManager.GetGraphic(rocket).SortingLayerValueOffset);
    }

    [Fact]
    public void A_hint_whose_item_has_gone_meanwhile_is_dropped()
    {
        using TestBoard board = Play();
        StepToHint(board, out _);
        // Without these events the hints don't learn that the board has changed. The next hint
        // still names slot 15, whose item is destroyed below, and must give one error instead of a
        // hint.
        board.Session.EventManager.RemoveListener<CascadeUnstableEvent>(board.Session.GetSystem<MatchManager>()!.Hints);
        board.Session.EventManager.RemoveListener<CascadeStableEvent>(board.Session.GetSystem<MatchManager>()!.Hints);
        board.Session.ItemManager.DestroyItem(board[0, 3]);

        Assert.Equal("", StepToHint(board, out _));
        Assert.Contains("No item at cell 15", Assert.Single(board.TakeErrors()), StringComparison.Ordinal);
    }

    private static TestBoard Play(string rows = TwoMoves)
    {
        TestBoard board = TestBoard.From(rows, setUp: static level => level.Properties = new LevelPropertyCollection());
        board.FrameSeconds = 1 / 30.0;
        board.Settle();
        return board;
    }

    /// <summary>Steps to the next hint, or for a time in which one should have come.</summary>
    /// <param name="seconds">How long it took.</param>
    private static string StepToHint(TestBoard board, out double seconds)
    {
        double start = board.Host.Clock.Time;
        while (GetHint(board).Length > 0 && board.Host.Clock.Time < start + 6)
            board.Step();
        while (GetHint(board).Length == 0 && board.Host.Clock.Time < start + 6)
            board.Step();
        // Taken before the extra frames, which therefore don't count as waiting.
        seconds = board.Host.Clock.Time - start;
        // It takes a moment to see who leans.
        board.Step(3);
        return GetHint(board);
    }

    /// <summary>How far items of the second row lean to the side within a second.</summary>
    private static float[] GetLargestLeans(TestBoard board, params int[] columns)
    {
        GraphicManager graphics = board.Session.GraphicManager;
        float[] largest = new float[columns.Length];
        // Thirty frames of 1/30 s make the second. Items swing, so the largest lean is kept
        // together with its sign.
        for (int frame = 0; frame < 30; frame++)
        {
            board.Step();
            for (int i = 0; i < columns.Length; i++)
            {
                graphics.PositionOffset.TryGetAggregateValue(graphics.GetOwnedHandle(board[columns[i], 1]), out Vector3 way);
                largest[i] = MathF.MaxMagnitude(largest[i], way.X);
            }
        }

        return [.. largest.Select(lean => MathF.Round(lean, 2))];
    }

    /// <summary>The slots of the items that are in front, and where they lean to.</summary>
    private static string GetHint(TestBoard board)
    {
        GraphicManager graphics = board.Session.GraphicManager;
        List<string> items = [];
        for (int slot = 0; slot < board.Session.Level.SlotCount; slot++)
        {
            if (!board.Session.BoardManager.TryGetItem(slot, Layer.Default, out Item item) || !graphics.TryGetOwnedHandle(item, out GraphicHandle graphic))
                continue;
            graphics.SortingOffset.TryGetAggregateValue(graphic, out SortingOffsetValue sorting);
            graphics.PositionOffset.TryGetAggregateValue(graphic, out Vector3 way);
            // An order offset of 50 marks a hinted item. Sideways leans get no arrow.
            if (sorting.OrderOffset == 50)
                items.Add(slot + (way.Y > 0f ? "^" : way.Y < 0f ? "v" : ""));
        }

        return string.Join(' ', items);
    }
}
