/*
 * Checks how the view turns pointer input into hovers, clicks and drags on slots, and how it maps
 * points to slots. The test class makes itself the receiver of the processed input, so the calls
 * reach it and are written down as words in m_gestures. A test then presses, moves and releases
 * the pointer at world positions, with a frame after each, and compares the words in order. On the
 * three by three board slot 4 is the centre and slot 8 is a gap.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class BoardViewManagerTests : IDisposable, IProcessedSlotInputReceiver
{
    private readonly TestBoard m_board = TestBoard.From("""
        rg#
        bry
        grb
        """);

    private readonly BoardViewManager m_view;
    private readonly List<string> m_gestures = [];

    public BoardViewManagerTests()
    {
        m_board.Step(5);
        m_view = m_board.Session.BoardViewManager;
        m_view.OverrideInputReceiver = this;
    }

    public void Dispose()
    {
        // Gives the input back before the board settles and ends its session.
        m_view.OverrideInputReceiver = null;
        m_board.Dispose();
    }

    /// <summary>
    /// A click needs a release within about half a second, less than about 0.3 cells away, and a
    /// pointer that hasn't left the slot. A drag begins beyond that distance, but a release
    /// straight at 1.4 starts none. A press outside the board only leads to hovers.
    /// </summary>
    [Theory]
    [InlineData(0.49, "1 1 | 1 1", "hover 4, down 4, up, click 4")]
    [InlineData(0.51, "1 1 | 1 1", "hover 4, down 4, up")]
    [InlineData(0.1, "1 1 | 1.29 1 | 1.29 1", "hover 4, down 4, up, click 4")]
    [InlineData(0.1, "1 1 | 1.4 1", "hover 4, down 4, up")]
    [InlineData(0.1, "1.45 1 | 1.55 1 | 1.45 1 | 1.45 1", "hover 4, down 4, leave 4, hover 5, leave 5, hover 4, up")]
    [InlineData(0.1, "1 1 | 1.31 1 | 1 1 | 1 1", "hover 4, down 4, drag 4, drop 4 on 4, up")]
    [InlineData(0.1, "1 1 | 2 1 | 2 1", "hover 4, down 4, leave 4, hover 5, drag 4, drop 4 on 5, up")]
    [InlineData(0.1, "-1 1 | 0 1 | 0 1", "hover 3")]
    [InlineData(0.1, "0 1 | -0.9 1 | -0.9 1", "hover 3, down 3, leave 3, drag 3, drop 3 on 3, up")]
    [InlineData(0.1, "1 1 | 2 2.9 | 2 2.9", "hover 4, down 4, leave 4, drag 4, drop 4 on 7, up")]
    [InlineData(0.1, "1 1 | -4 1 | -4 1", "hover 4, down 4, leave 4, drag 4, drop 4 on , up")]
    public void A_press_becomes_a_click_or_a_drag(double seconds, string way, string gestures)
    {
        // Each point lasts one frame, so the frame's length is also the time between press and
        // release when there are two points.
        m_board.FrameSeconds = seconds;
        string[] points = way.Split('|');
        for (int i = 0; i < points.Length; i++)
        {
            float[] place = [.. points[i].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(float.Parse)];
            Vector2 pixel = ViewCamera.Main.WorldToPixel(new Vector3(place[0], place[1], 0f));
            // The first point presses, the last releases and those between move.
            if (i == 0)
                m_board.Host.Input.PressPointer(pixel);
            else if (i < points.Length - 1)
                m_board.Host.Input.MovePointer(pixel);
            else
                m_board.Host.Input.ReleasePointer(pixel);
            m_board.Step();
        }

        Assert.Equal(gestures, string.Join(", ", m_gestures));
    }

    /// <summary>
    /// Losing the pointer is no click, even without any movement. A drag over slot 5 is dropped
    /// back on slot 4, where it started.
    /// </summary>
    [Theory]
    [InlineData(0f, "up")]
    [InlineData(1f, "drop 4 on 4, up")]
    public void A_press_without_a_release_ends_where_it_began(float way, string end)
    {
        m_board.Host.Input.PressPointer(ViewCamera.Main.WorldToPixel(Vector3.One));
        m_board.Step();
        m_board.Host.Input.MovePointer(ViewCamera.Main.WorldToPixel(new Vector3(1f + way, 1f, 0f)));
        m_board.Step();
        m_gestures.Clear();
        m_board.Host.Input.LosePointer();
        m_board.Step(2);
        Assert.Equal(end, string.Join(", ", m_gestures));
    }

    [Fact]
    public void Whoever_takes_the_input_over_hears_nothing_of_a_drag_that_has_begun()
    {
        m_board.Host.Input.PressPointer(ViewCamera.Main.WorldToPixel(Vector3.Zero));
        m_board.Step();
        m_board.Host.Input.MovePointer(ViewCamera.Main.WorldToPixel(Vector3.UnitX));
        m_board.Step();
        m_gestures.Clear();

        // Setting the receiver again counts as a takeover, even though it is the same object. The
        // drag from slot 0 is forgotten, so the release brings neither a drop nor an up.
        m_view.OverrideInputReceiver = this;
        m_board.Host.Input.ReleasePointer(ViewCamera.Main.WorldToPixel(Vector3.UnitX));
        m_board.Step();

        Assert.Equal(["hover 1"], m_gestures);
    }

    [Fact]
    public void Points_belong_to_the_nearest_slot()
    {
        // Half a cell still belongs to the board, and the tie at 1.5 goes to the upper row: column
        // 0, row 2 is slot 6. At -0.6 there is no slot, although a drop at -0.9 still finds one.
        Assert.True(m_view.WorldPositionToSlot(new Vector3(-0.5f, 1.5f, 0f), out int slot) && slot == 6);
        Assert.False(m_view.WorldPositionToSlot(new Vector3(-0.6f, 0f, 0f), out _));
        Assert.Equal(3.1f, m_view.GetSlotWorldSize(3), 0.0001f);
        // Nine slots end at 8.
        Assert.Throws<ArgumentOutOfRangeException>(() => m_view.GetSlotWorldPosition(9));
    }

    void IProcessedSlotInputReceiver.OnBeginHover(int slot) => m_gestures.Add($"hover {slot}");

    void IProcessedSlotInputReceiver.OnEndHover(int slot) => m_gestures.Add($"leave {slot}");

    void IProcessedSlotInputReceiver.OnPointerDown(int slot) => m_gestures.Add($"down {slot}");

    void IProcessedSlotInputReceiver.OnPointerUp() => m_gestures.Add("up");

    void IProcessedSlotInputReceiver.OnClick(int slot) => m_gestures.Add($"click {slot}");

    void IProcessedSlotInputReceiver.OnRightClick(int slot) => m_gestures.Add($"right {slot}");

    void IProcessedSlotInputReceiver.OnBeginDrag(int slot) => m_gestures.Add($"drag {slot}");

    /// <summary>
    /// A drop too far from the board has no target, and null leaves the end of the text empty, as
    /// in "drop 4 on ".
    /// </summary>
    void IProcessedSlotInputReceiver.OnEndDrag(int src, int? dst) => m_gestures.Add($"drop {src} on {dst}");
}
