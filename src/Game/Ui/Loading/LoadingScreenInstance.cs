/*
 * Fades a picture with logo and wheel in, and takes it away once initialization is reported
 * complete. Add builds the screen switched off; Show starts the fade, sets the earliest time to go
 * and begins to listen. The event leads to HideAfter, which waits out the remaining time, fades
 * and switches off. The listener is removed on receipt, so each Show answers to one event.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui.Events;

namespace Tallbrook.Ui;

/// <summary>A loading screen that goes by itself when the next board is ready.</summary>
public sealed class LoadingScreenInstance : Component, IEventHandler<InitializationCompletedEvent>
{
    private Action? m_onInvisible;

    /// <summary>The real time from which it may go.</summary>
    private double m_maxTime;

    public Canvas Canvas { get; set; } = null!;

    public CanvasGroup CanvasGroup { get; set; } = null!;

    public float OnDuration { get; set; } = 0.25f;

    public JTEase OnEase { get; set; } = JTEase.OutQuad;

    public float OffDuration { get; set; } = 0.25f;

    public JTEase OffEase { get; set; } = JTEase.InQuad;

    public static LoadingScreenInstance Add(Transform parent, Camera camera)
    {
        Canvas canvas = UiParts.AddCanvas("LoadingScreenInstance", camera, parent);
        canvas.SceneObject.SetActive(false);
        canvas.SortingOrder = LoadingScreen.SortingOrder;
        LoadingParts.AddPicture(canvas.Transform, "backgrounds/morning_quay");
        LoadingParts.AddLogo(canvas.Transform);
        LoadingParts.AddWheel(LoadingParts.AddFoot(canvas.Transform));
        CanvasGroup group = canvas.SceneObject.AddComponent<CanvasGroup>();
        return canvas.SceneObject.AddComponent<LoadingScreenInstance>(s => (s.Canvas, s.CanvasGroup) = (canvas, group));
    }

    /// <param name="minVisibleDuration">Seconds for which it stays at least, once it covers everything.</param>
    public void Show(Action? onVisible, Action? onInvisible, float minVisibleDuration)
    {
        EventManager.Global.AddListener(this);
        m_onInvisible = onInvisible;
        CanvasGroup.Alpha = 0f;
        CanvasGroup.BlocksPointer = true;
        Canvas.Enabled = true;
        // The fade comes on top of the minimum. Shown at 10 s with a minimum of 2 s and a fade of
        // 0.25 s, it may go from 12.25 s; an event at 11 s leaves 1.25 s to wait.
        m_maxTime = EngineHost.Current.Clock.RealTimeSinceStart + minVisibleDuration + OnDuration;
        CanvasGroup.JTAlpha(1f, OnDuration, OnEase).OnCompleted(this, _ => onVisible?.Invoke());
        SceneObject.SetActive(true);
    }

    public void OnEventReceived(ref InitializationCompletedEvent evt)
    {
        EventManager.Global.RemoveListener(this);
        HideAfter((float)(m_maxTime - EngineHost.Current.Clock.RealTimeSinceStart)).Forget();
    }

    private async Promise HideAfter(float delay)
    {
        await Promise.Wait(delay);
        // Sent before the fade out, so listeners hear it while the picture still covers the
        // screen; m_onInvisible has to wait for the end of the fade.
        EventManager.Global.SendEvent(new LoadingScreenHiddenEvent());
        await CanvasGroup.JTAlpha(0f, OffDuration, OffEase);
        Canvas.Enabled = CanvasGroup.BlocksPointer = false;
        m_onInvisible?.Invoke();
        // Comes last, so the callback still finds this object active.
        SceneObject.SetActive(false);
    }
}
