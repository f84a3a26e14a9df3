/*
 * Checks popups, input holds, counters, bars, layout fitters and canvas particles on a headless
 * host. Each test gets its own TestScreen, opened on the gallery's popup page, and most add
 * further parts to it in code. Nothing moves until the host is stepped: Step advances a given
 * number of frames, while Settle and Press run 45, enough for the animations used here to end.
 * Disposing the screen fails the test if a warning or error is still in the log.
 */
using System.Globalization;
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Ui;

public sealed class KitTests : IDisposable
{
    private readonly TestScreen m_screen = new("popup");

    public void Dispose() => m_screen.Dispose();

    [Fact]
    public void Escape_closes_only_the_topmost_popup_and_none_while_input_is_blocked()
    {
        // Find returns the component made last, so the page's own popup has to be looked up before
        // the second one is made.
        Popup lower = m_screen.Find<Popup>();
        Popup upper = PopupKit.Framed(null, "Offer", "Offer", layer: UILayer.Two).Finish<Popup>();
        upper.EnterPopup();
        using (new ScreenHold().BlockInput(ignoreBlockable: true))
        {
            // The popup finishes opening first, so that Escape can fail only because of the block.
            m_screen.Settle();
            m_screen.Press(Key.Escape);
            Assert.True(upper.IsOpen);
        }

        m_screen.Press(Key.Escape);
        Assert.Equal((true, false), (lower.IsOpen, upper.IsOpen));
        m_screen.Press(Key.Escape);
        Assert.False(lower.IsOpen);
    }

    /// <summary>
    /// The properties are read by reflection, so a new one is covered without a change here. A null
    /// value means that the data has no such state.
    /// </summary>
    [Fact]
    public void Every_state_that_code_enters_by_name_is_in_the_data() =>
        Assert.All(typeof(UIStatesDbConstants).GetProperties(), static state => Assert.NotNull(state.GetValue(null)));

    [Fact]
    public void A_hold_restores_what_it_found_once_even_if_a_step_fails()
    {
        GlobalInputBlocker blocker = GlobalInputBlocker.Instance;
        using ScreenHold outer = new ScreenHold().SetBlockable(true).BlockInput();
        // The inner hold lifts the outer one's block, and its release step throws to show that the
        // restoring doesn't depend on it.
        ScreenHold inner = new ScreenHold().UnblockInput().OnRelease(() => throw new InvalidOperationException());
        Assert.False(blocker.IsBlocked);

        inner.Dispose();
        Assert.True(blocker.IsBlocked);
        outer.Dispose();
        // A second release must do nothing. If it restored again, it would bring back the block
        // that the inner hold had found, although the outer one is already gone.
        inner.Dispose();
        Assert.Equal((false, false), (blocker.IsBlocked, blocker.IsBlockable));
        // The exception was logged once and not thrown to the caller. Taking it from the log also
        // keeps the screen's Dispose from failing the test.
        Assert.Single(m_screen.Host.TakeErrors());
    }

    [Fact]
    public void A_due_popup_lets_the_player_at_it_and_blocks_again_when_it_has_gone()
    {
        GlobalInputBlocker blocker = GlobalInputBlocker.Instance;
        DuePopup popup = PopupKit.Framed(null, "Due", "Due").Finish<DuePopup>();
        using ScreenHold run = new ScreenHold().SetBlockable(true).BlockInput();
        bool isDone = false;
        // The test never opens the popup itself; the sequence does, and it is done only when the
        // popup has closed.
        HomeSequence.Steps.ExecuteSequenceAsync().ContinueWithOnMainThread(() => isDone = true);
        m_screen.Settle();
        Assert.Equal((true, false, false), (popup.IsOpen, blocker.IsBlocked, isDone));

        m_screen.Press(Key.Escape);
        Assert.Equal((false, true, true), (popup.IsOpen, blocker.IsBlocked, isDone));
    }

    [Fact]
    public void A_counter_that_runs_up_ignores_its_variable_until_it_has_arrived()
    {
        Pill pill = AddScreen().AddPill("ui/coin", UserInventory.Default.GoldVariable);
        pill.Counter!.RunUp(0, 100, 1f);
        Variable.Get<IntVariable>("Int_Gold").Value = 777;
        // Thirty frames are about half of the one-second run, so the counter stands near 50 and
        // not at 777. The 45 frames of Settle then carry it past the end, where it takes up the
        // variable's value.
        m_screen.Host.Step(30);
        Assert.InRange(int.Parse(pill.Text.Text, CultureInfo.InvariantCulture), 40, 60);
        m_screen.Settle();
        Assert.Equal("777", pill.Text.Text);
    }

    [Fact]
    public void A_bar_that_is_set_anew_drops_its_animation_and_hides_an_empty_fill()
    {
        SizeDeltaProgressBar bar = AddScreen().AddProgressBar(400f);
        bar.Show(5, 10, animated: true);
        m_screen.Settle();
        Assert.Equal(("5/10", bar.GetSizeDelta(0.5f)), (bar.ProgressText!.Text, bar.FillRectTransform.SizeDelta));

        bar.Show(9, 10, animated: true);
        // This replaces the animation towards 9/10 before it has run a frame. If it were still
        // alive, it would move the text and the fill away from zero while the screen settles.
        bar.Show(0, 10);
        m_screen.Settle();
        Assert.Equal(("0/10", false), (bar.ProgressText!.Text, bar.FillRectTransform.SceneObject.ActiveSelf));
    }

    /// <summary>
    /// The points lie 64 apart, so the progress covers 64, 32 and 0.64 units. Whole units become
    /// quads, giving 64, 32 and 0, and the cap sits one unit before the end, at 63 and 31, but
    /// never below 0.
    /// </summary>
    [Theory]
    [InlineData(1f, 64, 63f)]
    [InlineData(0.5f, 32, 31f)]
    [InlineData(0.01f, 0, 0f)]
    public void A_curved_bar_ends_under_its_cap(float progress, int quads, float capX)
    {
        Transform screen = AddScreen();
        CurvedProgressBar bar = AddPoint(0f).SceneObject.AddComponent<CurvedProgressBar>(b =>
        {
            b.StartPoint = AddPoint(0f);
            b.EndPoint = AddPoint(64f);
            b.StartCap = AddPoint(0f);
            // The cap starts at 9, which is none of the expected positions, so the bar must have
            // moved it in each case.
            b.EndCap = AddPoint(9f);
            b.Curve = Curve.Constant(0f);
            b.Progress = progress;
        });
        m_screen.Host.Step();
        Assert.Equal(quads, bar.Mesh.QuadCount);
        Assert.Equal(capX, bar.EndCap.LocalPosition.X, 0.01f);

        Transform AddPoint(float x) => screen.AddRect("Point", new Vector2(x, 0f), new Vector2(100f));
    }

    /// <summary>
    /// With 150, the left height is 150 plus the allowance of 20 and the right width is 150. With
    /// 350, limits apply: the height stops at 220 instead of 370, and the width at 237.86.
    /// </summary>
    [Theory]
    [InlineData(350f, 220f, 237.86f)]
    [InlineData(150f, 170f, 150f)]
    public void Fitters_follow_their_content_up_to_a_limit(float preferred, float nestedHeight, float cappedWidth)
    {
        Transform pair = AddScreen().AddArea("Pair");
        (RectTransform left, RectTransform right) = (pair.AddRect("Left", default, new Vector2(100f)), pair.AddRect("Right", default, default));
        pair.SceneObject.AddComponent<LayoutCenterer>(c => (c.Left, c.Right) = (left, right));
        right.SceneObject.AddComponent<LayoutElement>(e => e.PreferredWidth = e.PreferredHeight = preferred);
        right.SceneObject.AddComponent<MaxWidthLayoutElement>(f => f.HorizontalFit = SizeFit.PreferredSize);
        left.SceneObject.AddComponent<NestedContentSizeFitter>(f =>
        {
            f.ReferenceTransform = right;
            f.VerticalFit = FitMode.LimitedPreferredSize;
            f.Allowance = new Vector2(20f);
        });
        m_screen.Host.Step();
        Assert.Equal((nestedHeight, new Vector2(cappedWidth, 128f), 58f), (left.Size.Y, right.Size, right.AnchoredPosition.X));
    }

    [Fact]
    public void Particles_in_a_canvas_are_drawn_only_with_it()
    {
        ParticleImage confetti = AddScreen().AddParticles("effects/confetti");
        confetti.Play();
        m_screen.Host.Step(10);
        // Particles must exist, or the empty material list below would prove nothing.
        Assert.True(confetti.System.Count > 0);
        Assert.Empty(confetti.System.Materials);
    }

    private static Transform AddScreen() => Kit.AddScreen(null, "Test", CanvasOrder.Rewards).Transform;

    private sealed class DuePopup : HomePopup
    {
        /// <summary>
        /// Being due whenever it is closed lets the sequence open it at once.
        /// </summary>
        public override bool CanExecuteSequence() => !IsOpen;
    }
}
