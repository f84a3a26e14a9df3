/*
 * Checks that a toggle and a slider follow the pointer and report their values. Both tests collect
 * the reported values in a list, so a missing, doubled or unwanted notification shows up as well
 * as a wrong value.
 */
using System.Numerics;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Engine.Tests.Ui;

public sealed class ToggleAndSliderTests : IDisposable
{
    private readonly UiScene m_scene = new();

    public void Dispose() => m_scene.Dispose();

    [Fact]
    public void A_toggle_changes_with_each_click()
    {
        UiImage box = UiScene.Add<UiImage>(m_scene.Canvas, "box", Vector2.Zero, new Vector2(100f));
        UiImage mark = UiScene.Add<UiImage>(box, "mark", Vector2.Zero, new Vector2(50f));
        Toggle toggle = box.SceneObject.AddComponent<Toggle>(t => t.Mark = mark.SceneObject);
        List<bool> values = [];
        toggle.ValueChanged.Add(values.Add);
        m_scene.Host.Step();
        // The toggle starts switched off and hides its mark without reporting a value.
        Assert.False(mark.SceneObject.ActiveSelf);
        m_scene.Click(m_scene.PixelOf(box));
        Assert.True(mark.SceneObject.ActiveSelf);
        m_scene.Click(m_scene.PixelOf(box));
        // Sets the value silently, so the list stays at two entries. The click after it meets a
        // toggle that may not react and must not switch it off again.
        toggle.SetIsOnWithoutNotify(true);
        toggle.IsInteractable = false;
        m_scene.Click(m_scene.PixelOf(box));
        Assert.Equal([true, false], values);
        Assert.True(toggle.IsOn);
    }

    [Fact]
    public void A_slider_follows_the_pointer_between_its_limits()
    {
        UiImage bar = UiScene.Add<UiImage>(m_scene.Canvas, "bar", Vector2.Zero, new Vector2(500f, 100f));
        UiImage handle = UiScene.Add<UiImage>(bar, "handle", Vector2.Zero, new Vector2(20f));
        Slider slider = bar.SceneObject.AddComponent<Slider>(s =>
        {
            s.Handle = handle.RectTransform;
            s.MaxValue = 10f;
            s.WholeNumbers = true;
        });
        List<float> values = [];
        slider.ValueChanged.Add(values.Add);
        m_scene.Host.Step();
        Vector2 middle = m_scene.PixelOf(bar);
        m_scene.Host.Host.Input.PressPointer(middle);
        m_scene.Host.Step();
        // The bar is 500 units or 320 pixels long, so 64 pixels are 2 of its 10 values: 5 becomes
        // 7. The height does not matter, even far away from the bar.
        m_scene.Host.Host.Input.MovePointer(middle + new Vector2(64f, 900f));
        m_scene.Host.Step();
        m_scene.Host.Host.Input.MovePointer(middle + new Vector2(900f, 0f));
        m_scene.Host.Step();
        // The release comes at a new place without a move before it, and its place still counts:
        // far to the left gives the minimum 0.
        m_scene.Host.Host.Input.ReleasePointer(middle - new Vector2(900f, 0f));
        m_scene.Host.Step();
        // After the release the slider must no longer follow, so this adds no value to the list.
        m_scene.Host.Host.Input.MovePointer(middle);
        m_scene.Host.Step();
        Assert.Equal([5f, 7f, 10f, 0f], values);
        // The value 0 puts the handle at the left end of the bar, half of 500 from its middle.
        Assert.Equal(-250f, handle.Transform.LocalPosition.X);
    }
}
