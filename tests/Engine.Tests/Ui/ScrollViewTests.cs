/*
 * Checks dragging, gliding, springing back and wheel scrolling of a scroll view, and a wrapping
 * group whose height follows its lines. The constructor puts content of 4000 units into a window
 * of 1000, so positions go from 0 to 3000, and makes the content a button to show who gets the
 * press. Drag plays a whole gesture frame by frame; the further steps in a test let the motion run
 * out.
 */
using System.Numerics;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Engine.Tests.Ui;

public sealed class ScrollViewTests : IDisposable
{
    private static readonly Vector2 s_middle = new(360f, 640f);

    private readonly UiScene m_scene = new();
    private readonly ScrollView m_view;
    private int m_clicks;

    public ScrollViewTests()
    {
        UiImage window = UiScene.Add<UiImage>(m_scene.Canvas, "window", Vector2.Zero, new Vector2(1000f));
        RectTransform content = UiScene.Add<UiImage>(window, "content", Vector2.Zero, new Vector2(1000f, 4000f)).RectTransform;
        // Hangs the content from the upper edge of the window, so that position 0 shows its top.
        content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(0.5f, 1f);
        content.SceneObject.AddComponent<Button>().Clicked.Add(() => m_clicks++);
        window.SceneObject.AddComponent<RectMask>();
        m_view = window.SceneObject.AddComponent<ScrollView>(v => v.Content = content);
        m_scene.Host.Step();
    }

    private InputState Input => m_scene.Host.Host.Input;

    public void Dispose() => m_scene.Dispose();

    [Fact]
    public void A_drag_takes_the_press_from_a_button_and_the_content_glides_on()
    {
        // A movement of 6 pixels is still a click and does not scroll.
        Drag(6f);
        Assert.Equal((1, 0f), (m_clicks, m_view.Position));

        Drag(128f);
        Assert.Equal(1, m_clicks);
        // 128 pixels are 200 units at 0.64 pixels per unit; what goes beyond that is the start of
        // the glide.
        Assert.InRange(m_view.Position, 200f, 250f);
        m_scene.Host.Step(300);
        Assert.InRange(m_view.Position, 400f, m_view.MaxPosition);
        Assert.Equal(0f, m_view.Velocity);
    }

    [Fact]
    public void Beyond_its_end_the_content_resists_and_springs_back()
    {
        Drag(-256f);
        // The pointer moves 400 units, but the content follows by about half of that at most.
        Assert.InRange(m_view.Position, -220f, -60f);
        m_scene.Host.Step(90);
        Assert.Equal(0f, m_view.Position);
    }

    /// <summary>
    /// A notch scrolls by 180 units, and negative notches go down the list. The window covers the
    /// pixels from 320 to 960 in height, so the pointer at 20 is beside it and nothing moves.
    /// </summary>
    [Theory]
    [InlineData(640f, -2f, 360f)]
    [InlineData(640f, -100f, 3000f)]
    [InlineData(640f, 3f, 0f)]
    [InlineData(20f, -2f, 0f)]
    public void The_wheel_scrolls_the_list_under_the_pointer_up_to_its_ends(float pointerY, float notches, float expected)
    {
        Input.MovePointer(new Vector2(360f, pointerY));
        Input.TurnWheel(new Vector2(0f, notches));
        m_scene.Host.Step(60);
        Assert.Equal(expected, m_view.Position, 0.1f);
    }

    [Fact]
    public void Wrapped_children_break_into_centred_lines_and_the_fitter_follows()
    {
        WrappingLayoutGroup group = UiScene.Add<WrappingLayoutGroup>(m_scene.Canvas, "group", Vector2.Zero, new Vector2(250f, 0f));
        group.Spacing = 10f;
        group.LineSpacing = 20f;
        group.Alignment = Alignment.Center;
        group.SceneObject.AddComponent<SizeFitter>(f => f.VerticalFit = SizeFit.PreferredSize);
        UiImage[] tiles = [.. Enumerable.Range(0, 3).Select(_ => UiScene.Add<UiImage>(group, "tile", Vector2.Zero, new Vector2(100f)))];
        m_scene.Host.Step();

        // Two tiles and a gap take 210 of 250, and a third would need 320. That makes two lines,
        // 100 + 20 + 100 high.
        Assert.Equal(220f, group.SceneObject.RectTransform.Size.Y);
        Assert.Equal([new(-55f, 60f), new(55f, 60f), new(0f, -60f)], tiles.Select(tile => tile.Transform.LocalPosition.AsVector2()));
    }

    private void Drag(float pixels)
    {
        Input.PressPointer(s_middle);
        m_scene.Host.Step();
        // Eight even moves with a frame after each give the view a speed to glide on with; a
        // single jump would not show it a steady movement.
        for (int i = 1; i <= 8; i++)
        {
            Input.MovePointer(s_middle + new Vector2(0f, pixels * i / 8f));
            m_scene.Host.Step();
        }

        Input.ReleasePointer(s_middle + new Vector2(0f, pixels));
        m_scene.Host.Step();
    }
}
