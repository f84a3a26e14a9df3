/*
 * Sends pointer presses, moves and releases to a board and checks whether they become a swap, a
 * tap or nothing. Results are read from recorded events and the move counter. Slots count from the
 * lower left, so in a board three wide (1, 1) is slot 4.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.View;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Game.Tests.Board.Match;

public sealed class MatchInputTests
{
    [Fact]
    public void A_slot_takes_swipes_when_it_was_enabled_as_often_as_disabled()
    {
        using TestBoard board = TestBoard.From("gbr\nrgb");
        board.Settle();
        board.Record<BeforeCheckMatchSwapEvent>(e => $"{e.SrcCell} {e.DstCell}");
        MatchInputModule input = board.Session.GetSystem<MatchManager>()!.Input;
        // Blocks are counted. At 300 of them, a count kept in a byte would have wrapped.
        for (int i = 0; i < 300; i++)
            input.DisableSlotInput(1);
        for (int i = 1; i < 300; i++)
            Assert.False(input.EnableSlotInput(1));
        // One swipe goes into the blocked slot and one out of it; neither may even be checked for
        // a match.
        board.Swipe((0, 0), (1, 0));
        board.Swipe((1, 0), (1, 1));
        Assert.Empty(board.TakeEvents());

        Assert.True(input.EnableSlotInput(1));
        // Enabling once too often must not leave a credit or a debt: the slot simply stays
        // enabled. Slot 6 lies outside the six slots, 0 to 5, and gives false.
        Assert.True(input.EnableSlotInput(1));
        Assert.False(input.EnableSlotInput(6));
        board.Swipe((0, 0), (1, 0));
        Assert.Equal(["0 1"], board.TakeEvents());
    }

    /// <summary>
    /// The way is a fraction of the distance to the next cell. At 0.15 the press is still a tap,
    /// from 0.25 on a swipe, and a swipe from a blocked slot doesn't fall back to a tap. Zero
    /// frames puts press, move and release before the same step.
    /// </summary>
    [Theory]
    [InlineData(0.15f, 0, true, 0, 1)]
    [InlineData(0.15f, 2, true, 0, 1)]
    [InlineData(0.25f, 2, true, 1, 0)]
    [InlineData(0.3f, 0, true, 1, 0)]
    [InlineData(1f, 0, true, 1, 0)]
    [InlineData(0.15f, 2, false, 0, 1)]
    [InlineData(0.25f, 0, false, 0, 0)]
    [InlineData(0.25f, 2, false, 0, 0)]
    public void A_press_that_moves_is_a_swipe_or_a_tap_but_never_both(float way, int framesBeforeRelease, bool canSwap, int swaps, int taps)
    {
        using TestBoard board = TestBoard.From("r-b\ngyb");
        board.Settle();
        if (!canSwap)
            board.Session.GetSystem<MatchManager>()!.Input.DisableSlotInput(3);
        board.Record<InteractSlotCommand>();

        Vector2 start = board.PixelOf((0, 1));
        Vector2 end = Vector2.Lerp(start, board.PixelOf((1, 1)), way);
        board.Host.Input.PressPointer(start);
        board.Host.Input.MovePointer(end);
        board.Step(framesBeforeRelease);
        board.Host.Input.ReleasePointer(end);
        board.Step(4);
        board.Settle();

        // Swapping r with the special piece beside it uses a move although no line is made, so the
        // move counter tells the swaps.
        Assert.Equal((swaps, taps), (board.Session.MoveCounter.MovesUsed, board.TakeEvents().Length));
    }

    [Fact]
    public void A_press_that_rests_on_a_shaking_board_is_a_tap()
    {
        using TestBoard board = TestBoard.From("gbr\nrgb\ngbr");
        board.Settle();
        // Recorded as well, so that a swap check caused by the moving camera would spoil the list
        // below.
        board.Record<BeforeCheckMatchSwapEvent>();
        board.Record<InteractSlotCommand>(e => $"tap {e.Slot}");
        board.Session.CameraManager.ShakeCamera(new CameraShakeParams
        {
            Duration = 0.5f,
            PositionStrength = 0.8f,
            PositionPeriod = 0.05f,
            FrequencyEase = EaseSelector.FromBuiltIn(JTEase.Linear),
            StrengthEase = EaseSelector.FromBuiltIn(JTEase.LoopBackQuad),
        });
        Vector2 pixel = board.PixelOf((1, 1));
        board.Host.Input.PressPointer(pixel);
        board.Step(20);
        board.Host.Input.ReleasePointer(pixel);
        board.Step(4);
        Assert.Equal(["tap 4"], board.TakeEvents());
    }

    [Fact]
    public void A_press_ends_when_the_board_is_blocked()
    {
        using TestBoard board = TestBoard.From("gbr\nrgb");
        board.Settle();
        board.Record<BeforeCheckMatchSwapEvent>(e => $"{e.SrcCell} {e.DstCell}");
        board.Host.Input.PressPointer(board.PixelOf((0, 0)));
        board.Step(2);
        using (board.Session.InputManager.BlockInput(this))
        {
            board.Host.Input.MovePointer(board.PixelOf((1, 0)));
            board.Step(2);
            board.Host.Input.ReleasePointer(board.PixelOf((1, 0)));
            board.Step(2);
        }

        Assert.Empty(board.TakeEvents());
        // Shows that input is back after the block and that the old press has left nothing behind.
        board.Swipe((1, 0), (1, 1));
        Assert.Equal(["1 4"], board.TakeEvents());
    }
}
