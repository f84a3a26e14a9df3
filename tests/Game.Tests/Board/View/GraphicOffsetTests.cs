/*
 * Tests the offset managers of GraphicManager, which keep temporary changes to scale, rotation,
 * colour and position apart from the graphic's own values. Create returns a handle for one offset,
 * and TryGetAggregateValue combines the offsets of a graphic into one. The tests cover how they
 * combine, how many fit, and what becomes of a handle once its offset or graphic has gone. Several
 * of them reuse a freed place to show that old handles and values don't carry over.
 */
using System.Numerics;
using Tallbrook.Board.View;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class GraphicOffsetTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("...");

    private GraphicManager Graphics => m_board.Session.GraphicManager;

    public void Dispose() => m_board.Dispose();

    [Fact]
    public void Offsets_of_a_graphic_combine()
    {
        GraphicHandle handle = m_board.AddGraphic(0);
        // Without an offset the call returns false but still sets the out value to the neutral
        // scale, so callers can use it unchecked.
        Assert.False(Graphics.ScaleOffset.TryGetAggregateValue(handle, out Vector3 scale));
        Assert.Equal(Vector3.One, scale);

        Graphics.ScaleOffset.Create(handle, new Vector3(2f, 1f, 1f));
        OffsetHandle second = Graphics.ScaleOffset.Create(handle, new Vector3(0.5f, 3f, 1f));
        Assert.True(Graphics.ScaleOffset.TryGetAggregateValue(handle, out scale));
        // Scales are multiplied by axis: 2 * 0.5 = 1 and 1 * 3 = 3.
        Assert.Equal(new Vector3(1f, 3f, 1f), scale);
        // Removing one offset leaves the other at its full value, so the result returns to (2, 1,
        // 1).
        Graphics.ScaleOffset.Remove(second);
        Graphics.ScaleOffset.TryGetAggregateValue(handle, out scale);
        Assert.Equal(new Vector3(2f, 1f, 1f), scale);

        // The later turn comes after the earlier one.
        Quaternion aroundX = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2f);
        Quaternion aroundZ = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2f);
        Graphics.RotationOffset.Create(handle, aroundX);
        Graphics.RotationOffset.Create(handle, aroundZ);
        Vector3 turned = Graphics.GetTransform(handle).ToWorldDirection(Vector3.UnitY);
        // The turn around X takes Y to Z, and the turn around Z leaves it there. In the opposite
        // order Y would end at -X, so the check tells the two orders apart.
        Assert.Equal(Vector3.UnitZ, turned, (a, b) => Vector3.Distance(a, b) < 0.001f);
    }

    [Fact]
    public void A_graphic_takes_eight_offsets_of_a_kind()
    {
        GraphicHandle handle = m_board.AddGraphic(0);
        // Eight offsets fill the graphic, and the ninth must be refused instead of pushing out an
        // older one.
        OffsetHandle[] offsets = [.. Enumerable.Range(0, 8).Select(_ => Graphics.ColorOffset.Create(handle))];
        InvalidOperationException full = Assert.Throws<InvalidOperationException>(() => Graphics.ColorOffset.Create(handle));
        Assert.Equal("Graphic offset limit reached (MultiplicativeColorOffsetManager), limit: 8", full.Message);
        Graphics.ColorOffset.Remove(offsets[3]);
        OffsetHandle next = Graphics.ColorOffset.Create(handle);
        // The new offset fits only because one was removed, and the handle of the removed one must
        // not become valid again through it.
        Assert.True(Graphics.ColorOffset.IsValid(next) && !Graphics.ColorOffset.IsValid(offsets[3]));
        Assert.Throws<ArgumentException>(() => Graphics.ColorOffset.Remove(offsets[3]));
    }

    [Fact]
    public void Offsets_end_with_their_graphic()
    {
        GraphicHandle handle = m_board.AddGraphic(0);
        OffsetHandle offset = Graphics.PositionOffset.Create(handle, Vector3.UnitX);
        Graphics.ReleaseGraphic(handle);
        // Changing an offset whose graphic has gone throws, while removing it below only logs an
        // error, so late cleanup doesn't break the caller.
        Assert.Throws<ArgumentException>(() => Graphics.PositionOffset.SetValue(offset, Vector3.Zero));
        Graphics.PositionOffset.Remove(offset);
        Assert.Contains("Graphic offset handle is invalid (PositionOffsetManager)", Assert.Single(m_board.TakeErrors()));

        GraphicHandle next = m_board.AddGraphic(1);
        // The new graphic takes the freed LocalId, so a leftover offset of 1 in x would show up in
        // its sum.
        Assert.Equal(handle.LocalId, next.LocalId);
        Graphics.PositionOffset.TryGetAggregateValue(next, out Vector3 offsets);
        Assert.Equal(0f, offsets.X);
    }

    [Fact]
    public void An_impossible_scale_counts_as_none()
    {
        GraphicHandle handle = m_board.AddGraphic(0);
        OffsetHandle offset = Graphics.ScaleOffset.Create(handle, new Vector3(2f));
        Graphics.ScaleOffset.SetValue(offset, new Vector3(float.NaN, 1f, 1f));
        // The invalid value is replaced by the neutral scale; the earlier 2 isn't kept.
        Assert.Equal(Vector3.One, Graphics.ScaleOffset.GetValue(offset));
        Assert.Contains("Invalid scale value", Assert.Single(m_board.TakeErrors()));
    }
}
