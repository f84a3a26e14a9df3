/*
 * Exercises GraphicManager: who owns a graphic, when it is released, and how positions, scales,
 * colours, sorting and animations reach the renderer. Changes to a graphic are mostly stored first
 * and shown when the board steps, so many tests change, step and then compare the stored graphic
 * with its transform. Handles become invalid on release while their LocalId is used again, and
 * several tests make sure that nothing left over from the old graphic touches the new one. Times
 * are in seconds, and the step counts are chosen to outlast them.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class GraphicManagerTests : IDisposable
{
    /// <summary>
    /// The last line is row 0, so the red item stands in slot 0 at [0, 0], and slots 1 and 3 lie to
    /// its right in the same row.
    /// </summary>
    private readonly TestBoard m_board = TestBoard.From("""
        .....
        r....
        """);

    private GraphicManager Graphics => m_board.Session.GraphicManager;

    public void Dispose() => m_board.Dispose();

    [Fact]
    public void Items_pop_up_in_their_slots_and_take_their_pictures_along()
    {
        Item item = AddItem(3, "colors/red");
        GraphicHandle handle = Graphics.GetOwnedHandle(item);
        SpriteMeshRenderer renderer = (SpriteMeshRenderer)Graphics.GetGraphic(item).Target!;
        Assert.Equal("board/heart_red", renderer.Sprite!.Name);
        Assert.Equal(new Vector3(3f, 0f, -0.00003f), renderer.Transform.LocalPosition);
        Assert.Equal(SortingUtility.BoardMerge, renderer.SortingLayer);

        m_board.Step();
        // One frame after its creation the item is visible but still growing; the full size is
        // checked after 30 more steps.
        Assert.InRange(renderer.Bounds.Size.X, 0.2f, 0.8f);
        m_board.Step(30);
        float size = Math.Max(renderer.Sprite.Size.X, renderer.Sprite.Size.Y) * renderer.Transform.LocalScale.X;
        Assert.Equal(GraphicTestExtensions.GetTemplate("colors/red").IconScale, size, 0.001f);

        m_board.Session.ItemManager.DestroyItem(item);
        // Both have to be false: the handle is dead and the renderer is switched off.
        Assert.False(handle.IsValid || renderer.SceneObject.ActiveSelf);
    }

    [Fact]
    public void A_graphic_that_was_taken_over_outlives_its_item()
    {
        Item item = m_board[0, 0];
        // From here on the handle belongs to the test, so destroying the item no longer takes the
        // graphic with it.
        Assert.True(Graphics.TryReleaseOwnership(item, out GraphicHandle handle));
        m_board.Session.ItemManager.DestroyItem(item);
        Assert.True(handle.IsValid);

        Item heir = AddItem(1, "colors/green");
        // The heir came with a graphic of its own, which has to go before it can own another.
        Graphics.ReleaseGraphic(heir);
        Graphics.SetOwnership(handle, heir);
        Assert.True(Graphics.TryGetOwnerItem(handle, out Item owner) && owner.Equals(heir));
        // Ownership can't be assigned twice, not even to the same item.
        Assert.Throws<InvalidOperationException>(() => Graphics.SetOwnership(handle, heir));
        m_board.Session.ItemManager.DestroyItem(heir);
        Assert.False(handle.IsValid);
    }

    [Fact]
    public void Graphics_go_at_once_later_or_while_they_shrink()
    {
        GraphicHandle now = m_board.AddGraphic();
        GraphicHandle later = m_board.AddGraphic();
        GraphicHandle shrinking = m_board.AddGraphic();
        Graphics.ReleaseGraphic(now, delay: 0.001f);
        Graphics.ReleaseGraphic(later, delay: 0.1f);
        Graphics.ReleaseGraphic(shrinking, animateScale: true, delay: 0.1f);
        // A delay far shorter than a frame counts as none, so the handle is invalid without a
        // step.
        Assert.False(now.IsValid);
        Assert.Equal(now.LocalId, m_board.AddGraphic().LocalId);
        // The new graphic has taken over the LocalId, yet the old handle must not come back to
        // life with it.
        Assert.False(now.IsValid);

        m_board.Step(12);
        Assert.False(later.IsValid);
        // The delay comes first and the shrinking after it, so this graphic is still on its way
        // when the other one has gone.
        Assert.InRange(Graphics.GetGraphic(shrinking).Scale.X, 0.01f, 0.9f);
        m_board.Step(6);
        Assert.False(shrinking.IsValid);
    }

    [Fact]
    public void Changes_of_one_frame_show_together_at_its_end()
    {
        GraphicHandle handle = m_board.AddGraphic();
        Graphics.SetPosition(handle, new Vector3(2f, 3f, 5f));
        // Adding builds on the stored position, not on the one shown: 2 + 1 = 3, while the
        // transform still stands at 0.
        Graphics.AddPosition(handle, Vector3.UnitX);
        Graphics.ColorOffset.Create(handle, new Color(0.5f, 1f, 1f));
        Graphics.SetColor(handle, new Color(1f, 1f, 0.5f, 7f));
        Assert.Equal(0f, Graphics.GetTransform(handle).LocalPosition.X);

        m_board.Step();
        Assert.Equal(new Vector2(3f, 3f), Graphics.GetTransform(handle).LocalPosition.AsVector2());
        // Offset and colour are multiplied by channel, (0.5, 1, 1) * (1, 1, 0.5), and the alpha of
        // 7 doesn't come through.
        Assert.Equal(new Color(0.5f, 1f, 0.5f), ((SpriteMeshRenderer)Graphics.GetGraphic(handle).Target!).Color);

        Graphics.GetGraphic(handle).Lock();
        // A locked graphic stores the new position but keeps its transform, even with updateNow.
        // UpdateTransform makes up for it after the unlock.
        Graphics.SetPosition(handle, Vector3.Zero, updateNow: true);
        Assert.Equal(3f, Graphics.GetTransform(handle).LocalPosition.X);
        Graphics.GetGraphic(handle).Unlock();
        Graphics.UpdateTransform(handle);
        Assert.Equal(0f, Graphics.GetTransform(handle).LocalPosition.X);

        Graphics.SetScale(handle, new Vector2(float.NaN, 1f));
        // A scale with one unusable component is refused as a whole, and the previous one stays.
        Assert.Equal(Vector2.One, Graphics.GetGraphic(handle).Scale);
        Assert.Contains("Scale is NaN or Infinity", Assert.Single(m_board.TakeErrors()));
    }

    [Fact]
    public void Animations_of_several_systems_add_up()
    {
        GraphicHandle handle = m_board.AddGraphic();
        Graphics.AnimatePositionBy(handle, new Vector3(1f, 0f, 0f), 0.5f, JTEase.Linear);
        Graphics.AnimatePositionBy(handle, new Vector3(1f, 2f, 0f), 0.3f, JTEase.OutQuad);
        Graphics.AnimateScaleBy(handle, new Vector2(2f, 500f), 0.5f, JTEase.Linear);
        // This animation moves an offset and not the position itself. The offset remains when the
        // animation ends, until its handle is removed.
        Graphics.AnimatePositionByOffset(handle, Vector3.Zero, Vector3.UnitY, 0.2f, JTEase.Linear, out OffsetHandle raised);
        Graphics.AnimateRotation(handle, 90f, 0.2f, JTEase.Linear);
        Graphics.AnimateSquashAndStretch(handle, 0.3f, 20f, 0.4f);
        m_board.Step(15);
        // Tripling the scale halfway through must survive, so the running animation may only
        // multiply what it finds and not write absolute values.
        Graphics.SetScale(handle, Graphics.GetGraphic(handle).Scale * 3f);
        // The 39 steps together outlast the longest animation of 0.5 seconds.
        m_board.Step(24);

        Assert.Equal(new Vector2(2f, 2f), Graphics.GetPosition(handle).AsVector2(), IsNear);
        // The position ends at y = 2, and the remaining offset lifts the transform by 1 more.
        Assert.Equal(3f, Graphics.GetTransform(handle).LocalPosition.Y, 0.001f);
        // The x scale is 2 * 3 = 6. The 300 in y equals 100 * 3, so the factor of 500 has been
        // limited to 100.
        Assert.Equal(new Vector2(6f, 300f), Graphics.GetGraphic(handle).Scale, IsNear);
        Assert.Equal(90f, Graphics.GetTransform(handle).LocalEulerAngles.Z, 0.1f);
        // Squash and stretch works through a scale offset of its own and removes it when it is
        // done.
        Assert.False(Graphics.ScaleOffset.TryGetAggregateValue(handle, out _));
        Graphics.PositionOffset.Remove(raised);
        m_board.Step();
        Assert.Equal(2f, Graphics.GetTransform(handle).LocalPosition.Y, 0.001f);
    }

    [Fact]
    public void Nothing_goes_on_with_a_graphic_that_has_gone()
    {
        GraphicHandle handle = m_board.AddGraphic();
        Graphics.AnimatePosition(handle, 7, 0.5f, JTEase.Linear);
        Graphics.AnimatePositionBy(handle, Vector3.One, 0.5f, JTEase.Linear);
        Graphics.AnimateScaleByOffset(handle, Vector2.Zero, 0.5f, JTEase.Linear, out _);
        Graphics.AnimateSquashAndStretch(handle, 0.3f, 20f, 0.5f);
        // The release falls in the middle of the half-second animations, which must end with the
        // graphic.
        Graphics.ReleaseGraphic(handle, delay: 0.1f);
        m_board.Step(12);

        GraphicHandle next = m_board.AddGraphic(1);
        // The same LocalId is the case that matters: an animation that went by this number alone
        // would now move the new graphic.
        Assert.Equal(handle.LocalId, next.LocalId);
        m_board.Step(36);
        Assert.Equal((Vector3.UnitX, Vector2.One), (Graphics.GetPosition(next), Graphics.GetGraphic(next).Scale));
        Assert.False(Graphics.ScaleOffset.TryGetAggregateValue(next, out _));
    }

    [Fact]
    public void Items_come_to_the_front_and_go_back()
    {
        Item item = m_board[0, 0];
        SpriteMeshRenderer renderer = (SpriteMeshRenderer)Graphics.GetGraphic(item).Target!;
        Graphics.BringToFront(item);
        Assert.Equal((SortingUtility.BoardEffect, 1), (renderer.SortingLayer, renderer.SortingOrder));
        OffsetHandle offset = Graphics.SortingOffset.Create(Graphics.GetOwnedHandle(item), new SortingOffsetValue(1, 3));
        // The offset is added to the sorting of the item: one layer up from BoardEffect is
        // BoardUI, and the order is 1 + 3 = 4. It shows without a step.
        Assert.Equal((SortingUtility.BoardUI, 4), (renderer.SortingLayer, renderer.SortingOrder));
        Graphics.SortingOffset.Remove(offset);
        Graphics.ResetSorting(item);
        Assert.Equal((SortingUtility.BoardMerge, 1), (renderer.SortingLayer, renderer.SortingOrder));
    }

    [Fact]
    public void The_next_level_may_be_larger_and_finds_nothing_of_the_last_one()
    {
        GraphicHandle old = m_board.AddGraphic();
        // This release is still pending when the level changes. Carried over, it could hit a
        // graphic of the next session that has the same LocalId.
        Graphics.ReleaseGraphic(old, delay: 0.1f);
        // The new board has 15 * 15 = 225 cells against the 10 of the first one, so storage sized
        // for the old level would be too small.
        LevelV2 level = new() { Width = 15, Height = 15, Moves = 9, Shape = [.. Enumerable.Repeat(LevelShapeEntry.Enabled, 225)], Goals = m_board.Session.Level.Goals };
        SessionRunner.Instance.StartLevel(level, GameSessionTriggerType.Retry);
        Assert.False(old.IsValid);

        GraphicHandle[] all = [.. Enumerable.Range(0, 225).Select(slot => m_board.AddGraphic(slot))];
        // Twelve steps go past the delay of the old release, which would have struck by now.
        m_board.Step(12);
        Assert.All(all, handle => Assert.True(handle.IsValid));
    }

    [Fact]
    public void Moving_items_allocate_nothing()
    {
        GraphicHandle[] all = [.. Enumerable.Range(0, 20).Select(_ => m_board.AddGraphic())];
        // Graphics and offsets are made before the measurement, so only the moving itself is
        // counted.
        OffsetHandle[] offsets = [.. all.Select(handle => Graphics.PositionOffset.Create(handle))];
        // Services that run once a second take about a kilobyte; a single object for each move would be thirty, in every round.
        Assert.InRange(Allocation.Of(Move), 0, 3000);

        void Move()
        {
            for (int frame = 0; frame < 60; frame++)
            {
                for (int i = 0; i < all.Length; i++)
                {
                    // Each frame starts a new animation before the last one of 0.3 seconds is
                    // over, so replacing a running animation is measured too.
                    Graphics.AnimatePosition(all[i], Vector3.UnitX * frame, 0.3f, JTEase.OutBack);
                    Graphics.PositionOffset.SetValue(offsets[i], Vector3.UnitY * frame);
                    Graphics.SetColor(all[i], new Color(frame / 60f, 1f, 1f));
                }

                m_board.Step();
            }
        }
    }

    private static bool IsNear(Vector2 a, Vector2 b) => a.Approximately(b, 0.01f);

    private Item AddItem(int slot, string template) =>
        m_board.Session.ItemManager.CreateItem(GraphicTestExtensions.GetTemplate(template), new ItemAddress(slot, Layer.Default));
}
