/*
 * Fades a picture in to cover the view, and uncovers it by opening a mask in the pictures'
 * material. Code can ask for this through ShowAsync and HideAsync, or the activation trigger does.
 * IsUp changes before the animations start, so a repeated request sees what is already under way.
 * The canvas is switched off last, and only if no newer showing or hide has taken over.
 */
using System.Numerics;
using Tallbrook.Engine.Assets;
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

/// <summary>Covers the change between two screens, each time with another picture.</summary>
public sealed partial class LoadingScreen : SingletonBehaviour<LoadingScreen>
{
    private const string IndexKey = "LoadingScreenIndex";

    /// <summary>Of the hide's duration, in which the mask opens.</summary>
    private const float MaskShare = 0.75f;

    private static readonly int s_alphaProperty = ShaderProperty.Id("_Alpha");

    [Designer]
    private float m_startIdleDuration = 0.2f;

    [Designer]
    private bool m_startEnabled = true;

    [Designer]
    private float m_onDuration = 0.3f;

    [Designer]
    private JTEase m_onEase = JTEase.OutQuad;

    [Designer]
    private float m_offDuration = 0.25f;

    [Designer]
    private JTEase m_offEase = JTEase.OutQuad;

    private MultiActivationTrigger m_activationTrigger = null!;
    private Canvas m_canvas = null!;
    private CanvasGroup m_canvasGroup = null!;
    private Material m_mask = null!;
    private LocalScaleAnimation[] m_allTextAnimations = [];
    private Component[] m_components = [];
    private SceneObject[] m_loadingScreens = [];
    private TweenHandle m_alphaTween;
    private TweenHandle m_maskTween;
    /// <summary>
    /// Set by ShowAsync, it makes the trigger's deactivation do nothing, so that the caller decides
    /// when to hide. It is cleared once the screen is switched off.
    /// </summary>
    private bool m_explicitControl;

    /// <summary>Counts the pictures of the round that have been shown.</summary>
    public int LoadingScreenIndex
    {
        get => Config.Get(IndexKey, 0);
        set => Config.Set(IndexKey, value);
    }

    /// <summary>From the beginning of a showing to the beginning of its hide.</summary>
    public bool IsUp { get; private set; }

    /// <summary>Completes when the screen covers everything.</summary>
    public Promise ShowAsync(float durationMultiplier)
    {
        m_explicitControl = true;
        return Show(durationMultiplier);
    }

    public async Promise HideAsync(float durationMultiplier)
    {
        await EngineHost.Current.Display.FinishPreparing().ToPromise();
        // Checked after the wait, as another hide may have begun in the meantime.
        if (!IsUp)
            return;
        IsUp = false;
        m_alphaTween.Kill();
        // The fade may have been cut short; the screen must cover fully before the mask opens.
        m_canvasGroup.Alpha = 1f;
        CloseMask();
        // With the default of 0.25 seconds and a multiplier of 1, the mask opens in 0.1875
        // seconds.
        float duration = m_offDuration * durationMultiplier * MaskShare;
        m_maskTween = m_mask.JTFloat(s_alphaProperty, 1f, duration, m_offEase);
        AnimateTexts(@in: false);
        await Promise.Wait(duration);
        SwitchOffAfter(m_maskTween).Forget();
    }

    protected override void OnCreated()
    {
        // An instance that isn't accepted must not subscribe to the trigger.
        if (!SetupInstance(persistOnLoad: false))
            return;
        if (LoadingScreenIndex >= m_loadingScreens.Length)
            Shuffle();
        IsUp = m_startEnabled;
        m_canvasGroup.Alpha = IsUp ? 1f : 0f;
        SetSwitchedOn(IsUp);
        m_activationTrigger.OnActivated.Add(_ => ShowForTrigger().Forget());
        m_activationTrigger.OnDeactivated.Add(_ => HideForTrigger());
    }

    private async Promise Show(float durationMultiplier)
    {
        ShowNextPicture();
        // When the screen is already up, a showing changes only the picture.
        if (IsUp)
            return;
        IsUp = true;
        CloseMask();
        m_alphaTween.Kill();
        SetSwitchedOn(true);
        AnimateTexts(@in: true);
        // The canvas has to be on to be prepared, so it stays transparent until that is done.
        m_canvasGroup.Alpha = 0f;
        await EngineHost.Current.Display.Prepare(m_canvas.SceneObject).ToPromise();
        float duration = m_onDuration * durationMultiplier;
        await (m_alphaTween = m_canvasGroup.JTAlpha(1f, duration, m_onEase));
        // Fills up a short fade to the idle duration: by default a multiplier of 0.5 fades for
        // 0.15 seconds and waits 0.05, while a multiplier of 1 fades for 0.3 and doesn't wait.
        if (m_startIdleDuration - duration > 0.001f)
            await Promise.Wait(m_startIdleDuration - duration);
        await Promise.WaitFrames(2);
    }

    /// <summary>
    /// The event is sent only for showings by the trigger, not for those by ShowAsync.
    /// </summary>
    private async Promise ShowForTrigger()
    {
        await Show(1f);
        await Promise.Yield();
        EventManager.Global.SendEvent(new LoadingScreenVisibleEvent());
    }

    private void HideForTrigger()
    {
        if (!m_explicitControl)
            HideAsync(1f).Forget();
    }

    private async Promise SwitchOffAfter(TweenHandle maskTween)
    {
        await maskTween;
        // A newer showing may have begun, and even ended.
        if (IsUp || m_maskTween != maskTween)
            return;
        SetSwitchedOn(false);
        m_explicitControl = false;
    }

    private void SetSwitchedOn(bool isOn)
    {
        foreach (Component component in m_components)
            component.Enabled = isOn;
        m_canvas.Enabled = m_canvasGroup.BlocksPointer = m_canvasGroup.IsInteractable = isOn;
        m_canvas.SceneObject.SetActive(isOn);
    }

    /// <summary>
    /// Puts the mask back to 0, from where HideAsync takes it to 1. The old tween is killed first,
    /// or it would go on changing the value. The reach is half the view's diagonal, the distance
    /// from centre to corner: a view of 6 by 8 has a diagonal of 10 and a reach of 5.
    /// </summary>
    private void CloseMask()
    {
        m_maskTween.Kill();
        Camera camera = m_canvas.Camera!;
        m_mask.Set(ShaderProperty.Id("_Center"), new Vector4(camera.Transform.Position, 0f));
        m_mask.Set(ShaderProperty.Id("_Reach"), camera.WorldSize.Length() / 2f);
        m_mask.Set(s_alphaProperty, 0f);
    }

    private void AnimateTexts(bool @in)
    {
        foreach (LocalScaleAnimation animation in m_allTextAnimations)
            animation.Animate(@in);
    }

    /// <summary>
    /// The stored index is one past the picture shown. With four pictures, a stored 3 shows the
    /// last and stores 4; the next call wraps to 0, shuffles for a new round and stores 1. A stored
    /// 0 doesn't shuffle, and a negative one counts as 0.
    /// </summary>
    private void ShowNextPicture()
    {
        int counter = Math.Max(LoadingScreenIndex, 0);
        int index = counter % m_loadingScreens.Length;
        if (index == 0 && counter > 0)
            Shuffle();
        for (int i = 0; i < m_loadingScreens.Length; i++)
            m_loadingScreens[i].SetActive(i == index);
        LoadingScreenIndex = index + 1;
    }

    private void Shuffle() => Chance.Shared.Shuffle(m_loadingScreens);
}
