/*
 * Presses, slides and releases a pointer on a button in a UI scene and checks its clicks, its look
 * and the cases in which it must not react. The constructor builds a slab with a label on it and
 * steps one frame; m_calls then records the order in which the click handlers ran. Input set on
 * the host takes effect with the next step, so a test that looks at a state in between steps by
 * itself.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Engine.Tests.Ui;

public sealed class ButtonTests : IDisposable
{
    private readonly UiScene m_scene = new();
    private readonly Button m_button;
    private readonly UiImage m_label;
    private readonly List<string> m_calls = [];

    /// <summary>
    /// The slab is 300 by 150 canvas units, which is 192 by 96 pixels at 0.64 pixels per unit.
    /// Offsets of 40 pixels to the side therefore stay on it, and 200 pixels upwards leave it.
    /// </summary>
    public ButtonTests()
    {
        UiImage slab = UiScene.Add<UiImage>(m_scene.Canvas, "slab", Vector2.Zero, new Vector2(300f, 150f));
        m_label = UiScene.Add<UiImage>(slab, "label", new Vector2(0f, 20f), new Vector2(100f, 50f));
        m_button = slab.SceneObject.AddComponent<Button>(b =>
        {
            b.Slab = slab;
            b.Content = m_label.RectTransform;
            b.Look = new ButtonLook { Normal = MakeSprite("up"), Pressed = MakeSprite("down"), Disabled = MakeSprite("off"), Sink = 12f };
        });
        m_button.Clicked.Add(() => m_calls.Add("first"));
        m_scene.Host.Step();
    }

    public void Dispose() => m_scene.Dispose();

    [Fact]
    public void A_press_and_release_between_two_frames_click_the_button_once_however_far_apart_on_it()
    {
        Action second = null!;
        second = () =>
        {
            m_calls.Add("second");
            // Removing a handler while the handlers run must not make the list skip the next one,
            // so "third" is still expected after it.
            m_button.Clicked.Remove(second);
        };
        m_button.Clicked.Add(second);
        m_button.Clicked.Add(() => m_calls.Add("third"));
        // The label is hit here and not the slab, so the click has to find its way up to the
        // button.
        m_scene.Click(m_scene.PixelOf(m_label));
        Assert.Equal(["first", "second", "third"], m_calls);
        Vector2 pixel = m_scene.PixelOf(m_button);
        m_scene.Click(pixel - new Vector2(40f, 0f), release: pixel + new Vector2(40f, 0f));
        Assert.Equal(["first", "second", "third", "first", "third"], m_calls);
    }

    [Fact]
    public void The_slab_sinks_while_it_is_pressed()
    {
        Assert.Equal("up", m_button.Slab!.Sprite!.Name);
        m_scene.Host.Host.Input.PressPointer(m_scene.PixelOf(m_button));
        m_scene.Host.Step();
        Assert.Equal("down", m_button.Slab.Sprite.Name);
        // The label lies at 20 and sinks by 12.
        Assert.Equal(8f, m_label.RectTransform.AnchoredPosition.Y);
        // Switching the object off during the press has to undo the sinking, or the label would
        // stay at 8 and sink further with the next press.
        m_button.SceneObject.SetActive(false);
        m_button.SceneObject.SetActive(true);
        Assert.Equal(20f, m_label.RectTransform.AnchoredPosition.Y);
        m_button.IsInteractable = false;
        Assert.Equal("off", m_button.Slab.Sprite.Name);
    }

    [Fact]
    public void A_click_needs_its_release_on_the_button_and_a_button_that_may_react()
    {
        Vector2 pixel = m_scene.PixelOf(m_button);
        m_scene.Click(pixel, release: pixel + new Vector2(0f, 200f));
        m_scene.Click(pixel + new Vector2(0f, 200f), release: pixel);
        m_scene.Host.Host.Input.PressPointer(pixel);
        // A lost pointer ends the press without a click and must not leave the button looking
        // pressed.
        m_scene.Host.Host.Input.LosePointer();
        m_scene.Host.Step();
        m_scene.Host.Step();
        Assert.Equal(ButtonState.Normal, m_button.State);

        // Slid out of the picture, it still lies in the window.
        Vector2 place = m_button.SceneObject.RectTransform.AnchoredPosition;
        // The canvas ends at -1000, and the slab, 75 high to either side of its middle, has its
        // top at -1125.
        m_button.SceneObject.RectTransform.AnchoredPosition = new Vector2(0f, -1200f);
        m_scene.Host.Step();
        m_scene.Click(m_scene.PixelOf(m_button));
        m_button.SceneObject.RectTransform.AnchoredPosition = place;

        CanvasGroup group = m_scene.Canvas.SceneObject.AddComponent<CanvasGroup>();
        group.IsInteractable = false;
        m_scene.Click(pixel);
        group.IsInteractable = true;
        m_button.IsInteractable = false;
        m_scene.Click(pixel);
        m_scene.Host.Host.Input.PressPointer(pixel);
        m_scene.Host.Step();
        // Enabling the button between press and release must not turn the press it ignored into a
        // click.
        m_button.IsInteractable = true;
        m_scene.Host.Host.Input.ReleasePointer(pixel);
        m_scene.Host.Step();
        Assert.Empty(m_calls);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_second_press_of_a_double_click_is_not_for_what_the_first_has_brought_up_unless_that_was_for_a_surface(bool isSurface)
    {
        Button next = UiScene.Add<UiImage>(m_scene.AddCanvas("next", order: 1), "next", Vector2.Zero, new Vector2(300f, 150f)).SceneObject.AddComponent<Button>();
        next.Clicked.Add(() => m_calls.Add("next"));
        next.SceneObject.SetActive(false);
        // The handler registered first has already added its entry, so the count is 1 after the
        // first click, and the second click brings up the next button.
        m_button.Clicked.Add(() => next.SceneObject.SetActive(m_calls.Count == 2));
        m_button.IsAimedAt = !isSurface;
        Vector2 pixel = m_scene.PixelOf(m_button);
        m_scene.Click(pixel);
        m_scene.Click(pixel);
        m_scene.Host.Step(10);

        // This press comes soon after that click and lies on the new button. It is dropped if the
        // first button was aimed at, and the pointer then does not even count as down; after a
        // surface it goes through.
        m_scene.Host.Host.Input.PressPointer(pixel);
        m_scene.Host.Step();
        Assert.Equal(isSurface, m_scene.Host.Host.Input.PointerIsDown);
        m_scene.Host.Host.Input.ReleasePointer(pixel);
        m_scene.Host.Step(20);
        m_scene.Click(pixel);
        // After the longer wait the last click counts in both cases, which makes one call, or two
        // if the earlier press went through as well.
        Assert.Equal(isSurface ? 2 : 1, m_calls.Count(static call => call == "next"));
    }

    private static Sprite MakeSprite(string name) => new(name, null, new Rect(0f, 0f, 10f, 10f));
}
