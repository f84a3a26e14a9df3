/*
 * Checks how an AnimationGroup plays several animations as one and tells its children about it.
 * The constructor builds a popup with a scale and an alpha animation of different lengths, a
 * canvas for the group to switch, and a child whose receiver logs the four broadcasts into
 * m_events. Tests call AnimateIn, AnimateOut or SetState, run frames of fixed length, and compare
 * values, canvas and log.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Tween;

public sealed class AnimationGroupTests : IDisposable
{
    /// <summary>
    /// At this length the scale takes 10 frames in and 4 frames out, and the alpha 6 frames in.
    /// </summary>
    private const double FrameSeconds = 0.05;

    private readonly HeadlessHost m_host = new();
    private readonly SceneObject m_popup;
    private readonly LocalScaleAnimation m_scale;
    private readonly CanvasGroupAlphaAnimation m_alpha;
    private readonly List<string> m_events = [];

    public AnimationGroupTests()
    {
        // Inactive until the constructor ends, so the group and its receiver start only when all
        // targets are set.
        m_popup = new SceneObject("popup", isRect: true, isActive: false);
        m_scale = m_popup.AddComponent<LocalScaleAnimation>(a =>
        {
            a.Target = m_popup.Transform;
            a.InValue = Vector3.One;
            a.InDuration = 0.5f;
            a.InEase = a.OutEase = JTEase.Linear;
            a.OutDuration = 0.2f;
        });
        m_alpha = m_popup.AddComponent<CanvasGroupAlphaAnimation>(a =>
        {
            a.Target = m_popup.AddComponent<CanvasGroup>();
            a.InValue = 1f;
            a.InDuration = 0.3f;
            // A duration of zero applies at once, in the call to AnimateOut and without a frame.
            a.OutDuration = 0f;
        });
        Canvas canvas = m_popup.AddComponent<Canvas>();
        Group = m_popup.AddComponent<AnimationGroup>(g =>
        {
            g.Animations = [m_scale, m_alpha];
            g.TargetCanvas = canvas;
        });
        AnimationGroupBroadcastReceiver receiver = new SceneObject("title", m_popup.Transform).AddComponent<AnimationGroupBroadcastReceiver>();
        receiver.OnInStart.Bind(() => m_events.Add("in"));
        receiver.OnInCompleted.Bind(() => m_events.Add("is in"));
        receiver.OnOutStart.Bind(() => m_events.Add("out"));
        receiver.OnOutCompleted.Bind(() => m_events.Add("is out"));
        m_popup.SetActive(true);
    }

    private AnimationGroup Group { get; }

    private bool IsCanvasOn => Group.TargetCanvas!.Enabled;

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void A_group_is_in_when_its_longest_animation_is()
    {
        // Before the first call the group is already in its out state, with the canvas off.
        Assert.Equal((0f, default, false), (m_alpha.Target.Alpha, m_popup.Transform.LocalScale, IsCanvasOn));
        Group.AnimateIn();
        Group.WaitAsync().ContinueWithOnMainThread(() => m_events.Add("waited"));
        Assert.True(IsCanvasOn);
        Step(9);
        // After 0.45 s the alpha has long ended at 0.3 s, but the group waits for the scale at 0.5
        // s.
        Assert.Equal(["in"], m_events);
        Step(4);
        // Whoever waits is told after the receivers.
        Assert.Equal(["in", "is in", "waited"], m_events);
        Assert.Equal((1f, Vector3.One), (m_alpha.Target.Alpha, m_popup.Transform.LocalScale));

        Group.AnimateOut();
        Assert.Equal(0f, m_alpha.Target.Alpha);
        Step(3);
        // After 0.15 s of 0.2 s the popup is still shrinking, so the canvas must stay on. It goes
        // off only with the end of the longest animation.
        Assert.True(IsCanvasOn);
        Step(2);
        Assert.False(IsCanvasOn);
        Assert.Equal(["out", "is out"], m_events[3..]);
    }

    [Fact]
    public void Turning_round_goes_on_from_the_present_value()
    {
        Group.AnimateIn();
        Step(5);
        Group.AnimateOut();
        Near.Equal(new Vector3(0.5f), m_popup.Transform.LocalScale);
        Step(2);
        // The way out starts from 0.5 and takes its full 0.2 s, so 0.1 s later half of that is
        // left. The interrupted way in never reports "is in".
        Near.Equal(new Vector3(0.25f), m_popup.Transform.LocalScale);
        Step(10);
        Assert.Equal(["in", "out", "is out"], m_events);
    }

    [Fact]
    public void A_state_is_shown_at_once_and_completes_nothing()
    {
        Group.AnimateIn();
        Step(2);
        // Jumps to the final values and drops the running animations, so no "is in" follows even
        // after their time is up.
        Group.SetState(true);
        Step(12);
        Assert.Equal((1f, Vector3.One), (m_alpha.Target.Alpha, m_popup.Transform.LocalScale));
        Assert.Equal(["in"], m_events);
    }

    [Fact]
    public void One_factor_stretches_all_durations()
    {
        Config.Set("anim_duration_multiplier", 2f);
        Group.AnimateIn();
        Step(10);
        // The 0.5 s become 1 s, and 10 frames are half of that.
        Near.Equal(new Vector3(0.5f), m_popup.Transform.LocalScale);
    }

    [Fact]
    public void A_loop_ends_with_its_object()
    {
        // The animation sits on the wheel but turns the popup. Its tween must end with the wheel,
        // although the target lives on.
        LocalEulerAnglesAnimation spin = new SceneObject("wheel").AddComponent<LocalEulerAnglesAnimation>(a =>
        {
            a.Target = m_popup.Transform;
            a.InValue = new Vector3(0f, 0f, 360f);
            a.Loop = true;
            a.LoopType = TweenLoopType.Restart;
        });
        Step(50);
        Assert.True(spin.CurrentTween.IsValid);
        spin.SceneObject.DestroyNow();
        Step();
        Assert.False(spin.CurrentTween.IsValid);
    }

    [Fact]
    public void Unlisted_animations_follow_the_group_above_if_told_to()
    {
        Transform child = m_popup.Transform.Find("title")!;
        child.SceneObject.AddComponent<LocalPositionAnimation>(a =>
        {
            a.Target = child;
            a.InValue = Vector3.UnitX;
            a.InDuration = 0.1f;
            // The group does not list this animation; with the flag it starts on the group's
            // broadcast instead.
            a.UseAnimationGroupBroadcast = true;
        });
        Group.AnimateIn();
        Step(3);
        Assert.Equal(Vector3.UnitX, child.LocalPosition);
    }

    [Fact]
    public void A_switched_group_plays_by_itself()
    {
        Group.UseEnabledCallbacks = true;
        Group.Enabled = false;
        Group.Enabled = true;
        // Both broadcasts come from the switching itself, as no frame is run.
        Assert.Equal(["out", "in"], m_events);
    }

    private void Step(int frames = 1) => m_host.Step(frames, FrameSeconds);
}
