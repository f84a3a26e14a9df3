/*
 * Swaps the middle column and watches the camera's parent for a second. Three columns give only
 * matches of three, while the wider board lines up four r.
 */
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class BoardVibrationTests
{
    [Theory]
    [InlineData("rgr\ngrg", false)]
    [InlineData("rgrr\ngrgb", true)]
    public void Only_matches_that_make_a_special_piece_shake_the_camera(string rows, bool shakes)
    {
        using TestBoard board = TestBoard.From(rows);
        board.Settle();
        board.Swipe((1, 0), (1, 1));
        float largestShake = 0f;
        for (int frame = 0; frame < 60; frame++)
        {
            // Keeps the largest offset, as a shake passes through zero and ends there.
            largestShake = Math.Max(largestShake, ViewCamera.Main.Transform.Parent!.LocalPosition.Length());
            board.Step();
        }

        Assert.Equal(shakes, largestShake > 0f);
    }
}
