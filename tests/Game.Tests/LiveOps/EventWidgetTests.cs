/*
 * Checks the small widgets around an event on a bare test screen: the chest with its box of
 * rewards, and the clock. The screen has to settle before a widget is pressed, and again after
 * something has opened, since both icons and boxes need frames to arrive. An open box takes Escape
 * before the popup beneath it.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Game.Tests.Ui;
using Tallbrook.LiveOps;
using Tallbrook.Player;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.LiveOps;

public sealed class EventWidgetTests : IDisposable
{
    private readonly TestScreen m_screen = new("event_widgets");

    public void Dispose() => m_screen.Dispose();

    [Fact]
    public void A_tap_on_a_chest_lists_its_rewards_and_a_second_one_leaves_the_box_closed()
    {
        // The icon arrives some frames after the start, and the chest can't be used before.
        while (RewardService.Instance.ChestIcon is null)
            m_screen.Settle();
        m_screen.Settle();
        (CollectIcon chest, RewardInfoBox box) = (m_screen.Find<CollectIcon>(), m_screen.Find<RewardInfoBox>());
        m_screen.Click(chest);
        // Only texts whose parent is a pooled object belong to the entries of the box. They are
        // sorted, so the order on the screen is not tested.
        Assert.Equal(["250", "30m", "x3"], Screen.Find<UiText>().Where(text => text.Transform.Parent!.SceneObject.GetComponent<PoolObject>() is not null).Select(text => text.Text).Order());
        m_screen.Click(chest);
        Assert.False(box.IsVisible);
        // Closing must also give the entries back, or the next opening would show them twice.
        Assert.Empty(Screen.Find<PoolObject>());

        m_screen.Settle();
        m_screen.Click(chest);
        Assert.True(box.IsVisible);
        m_screen.Press(Key.Escape);
        Assert.False(box.IsVisible);
    }

    [Fact]
    public void Escape_closes_the_box_before_the_popup_below_it()
    {
        Popup popup = PopupKit.Framed(null, "Event", "Event").Finish<Popup>();
        popup.EnterPopup();
        m_screen.Settle();
        RewardInfoBox box = m_screen.Find<RewardInfoBox>();
        box.Show([new Reward(RewardType.Gold, 100)], Vector3.Zero);
        m_screen.Settle();

        m_screen.Press(Key.Escape);
        Assert.Equal((false, true), (box.IsVisible, popup.IsOpen));
        m_screen.Press(Key.Escape);
        Assert.False(popup.IsOpen);
    }

    /// <summary>
    /// 86,700 seconds are one day and five minutes, so no hours follow the "1d ". Half a second
    /// short of a day is cut down to 23:59:59 and not rounded up.
    /// </summary>
    [Theory]
    [InlineData(86_700, "1d ")]
    [InlineData(86_399.5, "23:59:59")]
    [InlineData(0, "FINISHED")]
    public void A_finished_clock_counts_again_towards_a_new_end(double seconds, string expected)
    {
        Clock clock = m_screen.Find<Clock>();
        // Finished first, so that SetEndDate has to set a stopped clock going again. An end that
        // is already reached leaves it stopped.
        clock.FinishClock();
        clock.SetEndDate(clock.Now.AddSeconds(seconds));
        m_screen.Host.Step(1);
        Assert.Equal((expected, seconds > 0), (clock.SceneObject.GetComponentInChildren<UiText>()!.Text, clock.IsTicking));
    }
}
