/*
 * Feeds pointer and key events straight into an input state and checks what its frames then show.
 * Events are queued between frames, and a step publishes at most one press or release of the
 * pointer, so several events sent together spread over the following frames. The pointer tests
 * read those frames through a helper that steps once and turns the result into a short text.
 */
using System.Numerics;
using Tallbrook.Engine.Input;

namespace Tallbrook.Engine.Tests.Input;

public sealed class InputStateTests
{
    private readonly InputState m_input = new();

    [Fact]
    public void A_flick_within_one_frame_shows_where_it_began_and_where_it_ended()
    {
        m_input.MovePointer(new Vector2(10, 10));
        m_input.PressPointer(new Vector2(20, 20));
        m_input.MovePointer(new Vector2(60, 20));
        m_input.ReleasePointer(new Vector2(90, 20));
        m_input.MovePointer(new Vector2(99, 99));
        m_input.PressPointer(new Vector2(99, 99));

        // The press at 20 and the release at 90 arrive together but take a frame each, at their
        // own positions. The second press waits for the third frame.
        Assert.Equal(["down 20", "up 90", "down 99", "held 99"], [.. Enumerable.Range(0, 4).Select(_ => Frame())]);
    }

    [Fact]
    public void A_press_after_a_lost_one_begins_in_a_frame_of_its_own()
    {
        m_input.PressPointer(new Vector2(20, 20));
        m_input.LosePointer();
        m_input.PressPointer(new Vector2(99, 99));

        // A lost press gives no "up": the frame between is idle and stays at 20.
        Assert.Equal(["down 20", "idle 20", "down 99"], [.. Enumerable.Range(0, 3).Select(_ => Frame())]);
    }

    [Fact]
    public void Typing_keeps_its_order_and_lasts_one_frame()
    {
        m_input.TypeText("ab");
        m_input.PressKey(Key.Backspace);
        m_input.PressKey(Key.Backspace);
        m_input.ReleaseKey(Key.Backspace);
        m_input.PressKey(Key.Command);
        m_input.PressKey(Key.V);
        m_input.Step();

        // Command marks its own entry as well as the V typed while it is held.
        Assert.Equal(
            [
                new TypedInput("ab", Key.None),
                new TypedInput(null, Key.Backspace),
                new TypedInput(null, Key.Backspace),
                new TypedInput(null, Key.Command, Command: true),
                new TypedInput(null, Key.V, Command: true),
            ],
            m_input.Typed);
        Assert.True(m_input.WentDown(Key.Backspace));
        Assert.False(m_input.IsHeld(Key.Backspace));

        m_input.Step();
        Assert.Empty(m_input.Typed);
        Assert.False(m_input.WentDown(Key.V));
        Assert.True(m_input.IsHeld(Key.V));
    }

    private string Frame()
    {
        m_input.Step();
        // The changes are asked first, because a press also counts as held in its frame.
        string state = m_input.PointerWentDown ? "down" : m_input.PointerWentUp ? "up" : m_input.PointerIsDown ? "held" : "idle";
        return $"{state} {m_input.PointerPosition.X}";
    }
}
