/*
 * Takes a popup through its whole life: hidden at the start, entered, clicked, exited, then
 * switched off and on and entered again. MakePopup builds the object tree with state, canvas,
 * buttons and animation, and LoggingPopup writes each callback it receives into Events. The test
 * compares that list and the active flags both right after a call and some frames later, since
 * entering and leaving end only with the animation.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Render;

public sealed class PopupTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void A_popup_comes_and_goes_with_its_state()
    {
        // The state manager is in the scene before the popup is activated.
        new SceneObject("states").AddComponent<UIStateManager>(m => m.UIStatesDb = new UIStates());
        LoggingPopup popup = MakePopup(out SceneObject content, out SceneObject hiddenContent);
        popup.SceneObject.SetActive(true);
        Assert.True(content.ActiveSelf);
        // The content is still on right after activation; a few frames later the popup has hidden
        // it and its canvas.
        m_host.Step(6);
        Assert.Equal((false, false, false), (content.ActiveSelf, hiddenContent.ActiveSelf, popup.IsCanvasEnabled()));

        popup.EnterPopup();
        // Content, canvas and "before show" come at once, without a frame passing. The object that
        // was inactive from the start stays so.
        Assert.Equal((true, false, true), (content.ActiveSelf, hiddenContent.ActiveSelf, popup.IsCanvasEnabled()));
        Assert.Equal("before show", string.Join(", ", popup.Events));
        m_host.Step(30);
        ((IPointerHandler)popup.ActionButton!).OnPointerClick(Vector2.Zero);
        Assert.Equal("before show, entered, action", string.Join(", ", popup.Events));

        ((IPointerHandler)popup.ExitButton!).OnPointerClick(Vector2.Zero);
        // The canvas has to stay on while the closing animation plays, or nobody would see it.
        Assert.True(popup.IsCanvasEnabled());
        m_host.Step(30);
        Assert.Equal((false, false), (content.ActiveSelf, popup.IsCanvasEnabled()));
        Assert.Equal("exited", popup.Events[^1]);

        // Switched off and on again, it hears everything once.
        popup.Enabled = false;
        popup.Enabled = true;
        // Drops the earlier events, so a callback subscribed twice would show up as a repeated
        // word.
        popup.Events.Clear();
        popup.EnterPopup();
        m_host.Step(30);
        Assert.Equal("before show, entered", string.Join(", ", popup.Events));
        Assert.True(content.ActiveSelf);
    }

    private static LoggingPopup MakePopup(out SceneObject content, out SceneObject hiddenContent)
    {
        UIIdentity identity = new() { Name = "shop" };
        // Built inactive, so that the buttons, identity and animation are all in place before the
        // popup first wakes.
        SceneObject root = new("shop", isRect: true, isActive: false);
        LoggingPopup popup = root.AddComponent<LoggingPopup>(p => p.State = new UIState { Name = "Shop", Identities = [identity] });
        popup.Canvas = root.AddComponent<Canvas>();
        // The owner carries the same identity object that the popup's state lists, which ties this
        // tree to the state.
        root.AddComponent<UIIdentityOwner>(o => o.IdentityAsset = identity);
        Transform target = (content = new SceneObject("content", root.Transform, isRect: true)).Transform;
        hiddenContent = new SceneObject("hidden", root.Transform, isRect: true, isActive: false);
        popup.ExitButton = new SceneObject("close", content.Transform, isRect: true).AddComponent<Button>();
        SceneObject buy = new("buy", content.Transform, isRect: true);
        // The popup's ActionButton is not assigned here, unlike ExitButton, yet the test clicks it
        // through the popup.
        buy.AddComponent<ActionButton>();
        buy.AddComponent<Button>();
        LocalScaleAnimation animation = content.AddComponent<LocalScaleAnimation>(a =>
        {
            a.Target = target;
            a.InValue = Vector3.One;
            // 0.2 seconds are 12 frames at 60 a second, so the 30 steps in the test outlast either
            // direction.
            a.InDuration = a.OutDuration = 0.2f;
        });
        root.AddComponent<AnimationGroup>(g => (g.Animations, g.TargetCanvas) = ([animation], popup.Canvas));
        return popup;
    }

    private sealed class LoggingPopup : Popup
    {
        public List<string> Events { get; } = [];

        protected override void OnBeforeShow() => Events.Add("before show");

        protected override void OnEnterCompleted() => Events.Add("entered");

        protected override void OnActionButtonClicked() => Events.Add("action");

        protected override void OnExitCompleted()
        {
            // The base version runs first, so "exited" is recorded after its work.
            base.OnExitCompleted();
            Events.Add("exited");
        }
    }
}
