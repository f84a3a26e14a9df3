/*
 * Checks how canvases fit the camera, cover each other, find the graphic under the pointer, hand
 * down alpha and masks, and stay idle when nothing changes. Each test adds graphics to a UI scene
 * and steps the host, as sorting, drawing and pointer search are examined after a frame. The
 * picture is 720 by 1280 pixels and the canvas 1125 by 2000 units, so a unit is 0.64 pixels.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Tests.Text;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Engine.Tests.Ui;

public sealed class CanvasTests : IDisposable
{
    private readonly UiScene m_scene = new();

    public void Dispose() => m_scene.Dispose();

    [Fact]
    public void A_canvas_fills_the_view_of_its_moving_camera()
    {
        // The lower right corner of the canvas. With an orthographic size of 2 the view is 4 high,
        // a unit becomes 4 / 2000 = 0.002, and the corner lies 1.125 to the right of and 2 below
        // the camera's middle.
        UiImage corner = UiScene.Add<UiImage>(m_scene.Canvas, "corner", new Vector2(1125f / 2f, -1000f), new Vector2(10f));
        m_scene.Camera.Transform.Position = new Vector3(-20f, 0f, -10f);
        m_scene.Camera.OrthographicSize = 2f;
        m_scene.Host.Step();
        Assert.Equal(2000f, m_scene.Canvas.SceneObject.RectTransform.Size.Y, 0.01f);
        Assert.Equal(new Vector3(-20f + 1.125f, -2f, 0f), corner.Transform.Position, (a, b) => Vector3.Distance(a, b) < 1e-4f);
    }

    [Fact]
    public void Nothing_behind_an_opaque_canvas_is_drawn()
    {
        Canvas cover = m_scene.AddCanvas("cover", order: 5);
        Canvas above = m_scene.AddCanvas("above", order: 6);
        foreach (Canvas canvas in (Canvas[])[m_scene.Canvas, cover, above])
            UiScene.Add<UiImage>(canvas, "picture", Vector2.Zero, new Vector2(50f));
        cover.IsOpaque = true;
        m_scene.Host.Step();
        // The canvas of the scene lies under the opaque one and drops out, while the one above
        // stays. The order goes from below to above.
        Assert.Equal([cover, above], m_scene.Host.Host.Ui.VisibleCanvases);

        cover.Enabled = false;
        m_scene.Host.Step();
        Assert.Equal([m_scene.Canvas, above], m_scene.Host.Host.Ui.VisibleCanvases);
    }

    [Fact]
    public void The_pointer_finds_what_is_drawn_on_top()
    {
        UiImage back = UiScene.Add<UiImage>(m_scene.Canvas, "back", Vector2.Zero, new Vector2(400f));
        UiImage raised = UiScene.Add<UiImage>(m_scene.Canvas, "raised", Vector2.Zero, new Vector2(100f));
        UiImage front = UiScene.Add<UiImage>(m_scene.Canvas, "front", Vector2.Zero, new Vector2(200f));
        Canvas other = m_scene.AddCanvas("other", order: 5);
        UiImage blocker = UiScene.Add<UiImage>(other, "blocker", Vector2.Zero, new Vector2(50f));
        // An image that cannot be seen still catches the pointer.
        blocker.Color = Color.Clear;
        Expect("blocker", "back");

        CanvasGroup group = other.SceneObject.AddComponent<CanvasGroup>();
        group.BlocksPointer = false;
        Expect("front", "back");

        // A nested canvas changes nothing until it overrides the sorting. With order 3 it then
        // rises above its sibling "front", but stays under the other canvas with order 5.
        Canvas own = raised.SceneObject.AddComponent<Canvas>();
        Expect("front", "back");
        own.OverridesSorting = true;
        own.SortingOrder = 3;
        Expect("raised", "back");
        group.BlocksPointer = true;
        Expect("blocker", "back");
        other.Enabled = false;
        // Without its own canvas, "raised" falls back to its place among the siblings, below
        // "front". It is found again because "front" no longer takes the pointer.
        own.DestroyNow();
        front.IsPointerTarget = false;
        Expect("raised", "back");

        m_scene.Canvas.Enabled = false;
        Expect(null, null);

        void Expect(string? inTheMiddle, string? aside)
        {
            m_scene.Host.Step();
            Assert.Equal(inTheMiddle, m_scene.Hit(back));
            // 100 pixels are about 156 units, which is beyond the 100 from the middle to the edge
            // of "front" but within the 200 of "back".
            Assert.Equal(aside, m_scene.Host.Host.Ui.Find(m_scene.PixelOf(back) + new Vector2(100f, 0f))?.Name);
        }
    }

    [Fact]
    public void Groups_and_masks_add_up_down_the_tree()
    {
        CanvasGroup outer = UiScene.Add<CanvasGroup>(m_scene.Canvas, "outer", Vector2.Zero, new Vector2(225f));
        outer.Alpha = 0.5f;
        outer.SceneObject.AddComponent<RectMask>();
        CanvasGroup inner = UiScene.Add<CanvasGroup>(outer, "inner", new Vector2(112.5f, 0f), new Vector2(225f));
        inner.Alpha = 0.5f;
        inner.SceneObject.AddComponent<RectMask>();
        // Even a canvas with its own sorting stays under the alpha and the mask of its ancestors.
        inner.SceneObject.AddComponent<Canvas>(c => c.OverridesSorting = true);
        UiImage image = UiScene.Add<UiImage>(inner, "image", Vector2.Zero, new Vector2(900f));
        m_scene.Host.Step();

        DrawList list = ((RecordingDevice)m_scene.Host.Host.Display.Device).Passes.Single().List;
        Assert.Equal(0.25f, list.Vertices[0].Color.A);
        Rect clip = list.Calls[0].Clip!.Value;
        // The outer mask goes from 288 to 432 pixels across and the inner one from 360 to 504, so
        // 360 to 432 is left. Both go from 568 to 712 in height.
        Assert.Equal(new Vector2(360f, 568f), clip.Min, (a, b) => Vector2.Distance(a, b) < 0.01f);
        Assert.Equal(new Vector2(72f, 144f), clip.Size, (a, b) => Vector2.Distance(a, b) < 0.01f);
        // This point lies in the outer mask but not in the inner one, so the image is not found
        // there although it is large enough.
        Assert.Null(m_scene.Host.Host.Ui.Find(new Vector2(300f, 640f)));
        Assert.Equal(image, m_scene.Host.Host.Ui.Find(new Vector2(400f, 640f)));
    }

    [Fact]
    public void A_quiet_canvas_rebuilds_nothing_and_allocates_nothing()
    {
        int rebuilds = 0;
        Action<IText> count = _ => rebuilds++;
        HorizontalLayoutGroup row = UiScene.Add<HorizontalLayoutGroup>(m_scene.Canvas, "row", Vector2.Zero, new Vector2(400f, 100f));
        row.SceneObject.AddComponent<CanvasGroup>();
        row.SceneObject.AddComponent<RectMask>();
        UiScene.Add<UiImage>(row, "icon", Vector2.Zero, new Vector2(50f)).Kind = ImageKind.Sliced;
        UiText label = UiScene.Add<UiText>(row, "label", Vector2.Zero, new Vector2(200f, 50f));
        label.Layout.Font = BlockFont.Create();
        label.Text = "1234";
        UiScene.Add<Button>(row, "button", Vector2.Zero, new Vector2(50f));
        WorldText world = new SceneObject("world").AddComponent<WorldText>();
        world.Layout.Font = label.Layout.Font;
        world.Text = "5";
        // Moves the text to the canvas, into the view of the camera.
        world.Transform.Position = m_scene.Canvas.Transform.Position;
        // The event is static and would keep the handler beyond this test, so it is taken off
        // again even if an assertion fails.
        IText.Rebuilt += count;
        try
        {
            m_scene.Host.Step(30);
            // One rebuild for the label and one for the text in the world, over all 30 frames.
            // These frames also let buffers grow before allocations are measured.
            Assert.Equal(2, rebuilds);
            Assert.Equal(0, Allocation.Of(() => m_scene.Host.Step(10)));
            Assert.Equal(2, rebuilds);
        }
        finally
        {
            IText.Rebuilt -= count;
        }
    }
}
