/*
 * Checks how places, turns and scales pass between parents and children, for plain transforms and
 * for rectangles with anchors. Most expected values are world positions worked out by hand,
 * compared within a small tolerance because rotations bring rounding errors.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests.Scene;

public sealed class TransformTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void A_new_parent_keeps_the_place_in_the_world()
    {
        Transform parent = new SceneObject("parent").Transform;
        parent.Position = new Vector3(3f, 4f, 0f);
        parent.LocalEulerAngles = new Vector3(0f, 0f, 90f);
        parent.LocalScale = new Vector3(2f, 2f, 1f);
        Transform child = new SceneObject("child").Transform;
        child.Position = new Vector3(1f, 2f, 5f);

        child.SetParent(parent);
        AssertNear(new Vector3(1f, 2f, 5f), child.Position);
        // The local values make up for the parent: the scale is halved against its 2, and the turn
        // is 270 degrees, that is −90 against its 90.
        AssertNear(Vector3.One, child.LossyScale);
        Assert.Equal(270f, child.LocalEulerAngles.Z, 3);

        parent.Position += Vector3.UnitX;
        AssertNear(new Vector3(2f, 2f, 5f), child.Position);
        // A parent scaled to zero cannot be divided out. Leaving it must still give finite
        // numbers.
        parent.LocalScale = Vector3.Zero;
        child.SetParent(null);
        Assert.True(float.IsFinite(child.Position.X) && float.IsFinite(child.LocalScale.X));
    }

    [Fact]
    public void Euler_angles_come_back_as_they_were_set()
    {
        // Different angles can describe the same rotation, so the effect is compared: turning by
        // the original and back by the converted one must return the X axis.
        foreach (Vector3 degrees in new Vector3[] { new(10f, 20f, 30f), new(0f, 0f, 359f), new(300f, 200f, 100f), new(0f, 180f, 0f) })
            AssertNear(Vector3.UnitX, Vector3.Transform(Vector3.Transform(Vector3.UnitX, Rotations.FromEulerDegrees(degrees)), Quaternion.Inverse(Rotations.FromEulerDegrees(Rotations.ToEulerDegrees(Rotations.FromEulerDegrees(degrees))))));
        AssertNear(Vector3.UnitY, Vector3.Transform(Vector3.UnitX, Rotations.FromDegrees(90f)));
    }

    [Fact]
    public void A_rect_follows_its_parent_and_a_written_position_moves_the_anchored_one()
    {
        RectTransform parent = new SceneObject("parent", isRect: true).RectTransform;
        parent.SizeDelta = new Vector2(400f, 200f);
        RectTransform child = new SceneObject("child", parent, isRect: true).RectTransform;
        child.AnchorMin = child.AnchorMax = child.Pivot = Vector2.One;
        child.SizeDelta = new Vector2(50f, 20f);
        child.AnchoredPosition = new Vector2(-10f, -5f);
        // The parent is centred on the origin, so its upper right corner is (200, 100). The
        // child's pivot is its own upper right corner and lies (−10, −5) from there.
        AssertNear(new Vector3(190f, 95f, 0f), child.Position);

        parent.Pivot = Vector2.Zero;
        // With its pivot in the lower left corner, the parent reaches from the origin to (400,
        // 200).
        AssertNear(new Vector3(390f, 195f, 0f), child.Position);
        parent.Pivot = new Vector2(0.5f);

        parent.SizeDelta = new Vector2(600f, 200f);
        // The anchored corner moves from 200 to 300 with the width, and the child keeps its
        // distance.
        AssertNear(new Vector3(290f, 95f, 0f), child.Position);
        child.Position = new Vector3(0f, 0f, 0f);
        // The corner is at (300, 100), so a child at the origin is anchored at (−300, −100).
        Assert.Equal(new Vector2(-300f, -100f), child.AnchoredPosition);

        child.Fill(margin: 10f);
        Assert.Equal(new Vector2(580f, 180f), child.Size);
        child.OffsetMin = new Vector2(30f, 10f);
        // The left margin grows from 10 to 30, so the width falls from 580 to 560. The rectangle
        // is measured from the pivot, still the upper right corner, and so lies wholly at negative
        // coordinates.
        Assert.Equal(new Rect(new Vector2(-560f, -180f), new Vector2(560f, 180f)), child.Rect);
        AssertNear(new Vector3(290f, 90f, 0f), child.Position);
    }

    /// <summary>
    /// A position that is not a number fails too, since comparing NaN gives false.
    /// </summary>
    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"{actual} is not {expected}.");
}
