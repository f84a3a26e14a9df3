/*
 * Slides a level's row of setting buttons in and out, and moves the gear aside while the hydrant
 * works. ToggleSettingsVisibility checks whether the player may toggle; then ShowSettings or
 * HideSettings has Slide set the new state, tell ToggleConsumer and start a staggered tween for
 * each button. A hide also starts DeactivateAfterSlide, which waits for the last button and
 * compares m_counter to learn whether another slide has begun since. OnEnabled and OnDisabled both
 * call PutAway, so the panel is closed whenever the component starts again.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.PowerUps;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>The gear in a level, and the buttons that slide in above it.</summary>
public sealed partial class BoardSettingsView : Component
{
    private const int FrontOrder = 9;
    private const int BackOrder = 7;
    private const float SlideDistance = 300f;
    /// <summary>
    /// Divided by the canvas's own scale before use, so the gear moves equally far at any scale: at
    /// 0.01 the offset is 250 units.
    /// </summary>
    private const float AsideDistance = 2.5f;
    private const float AsideSeconds = 0.5f;

    /// <summary>
    /// Multiplied by a button's index to delay its start. With the defaults, the button at index 2
    /// starts after 0.2 s and arrives after 0.55 s.
    /// </summary>
    [Designer]
    private float m_stepInterval = 0.1f;

    [Designer]
    private float m_duration = 0.35f;

    private BoardOverlayView m_overlayView = null!;
    private Canvas m_canvas = null!;
    private RectTransform m_handle = null!;
    /// <summary>
    /// The gear's resting place, to which ShowSettingsButton and PutAway return it.
    /// </summary>
    private Vector2 m_handleOffPos;
    private CanvasGroup m_row = null!;
    private Setting[] m_settings = [];
    private TweenHandle m_asideTween;

    /// <summary>Tells a hide that has been overtaken.</summary>
    private int m_counter = 1;

    /// <summary>Hears whenever the panel opens and closes.</summary>
    public IConsumer<bool>? ToggleConsumer { get; set; }

    /// <summary>
    /// Turns false when the buttons begin to slide out, not when they are gone.
    /// </summary>
    public bool IsVisible { get; private set; }

    /// <summary>Nobody leaves in the middle of a lesson or a power-up, or when the level is decided.</summary>
    private static bool CanToggle => GameSession.Current is { CompletionManager.IsPlayOver: false } session
        && session.TutorialManager.IsPlayFree()
        && session.GetSystem<PowerUpManager>()?.IsPowerUpActive() != true;

    public void ToggleSettingsVisibility()
    {
        // Blocks closing as well as opening. ShowSettings and HideSettings don't check it, so
        // OnUpdate and the quit popup can close the panel at any time.
        if (!CanToggle)
            return;
        if (IsVisible)
        {
            HideSettings(disableOverlay: true);
        }
        else
        {
            UIStatesDbConstants.Quit!.Exit();
            ShowSettings();
        }
    }

    public void ShowSettings()
    {
        if (IsVisible)
            return;
        (m_canvas.SortingLayer, m_canvas.SortingOrder) = (GameLayers.MainCanvas, FrontOrder);
        Slide(isVisible: true, JTEase.OutBack);
        m_overlayView.EnableOverlay();
    }

    /// <param name="disableOverlay">False leaves the overlay to a popup.</param>
    public void HideSettings(bool disableOverlay)
    {
        if (!IsVisible)
            return;
        Slide(isVisible: false, JTEase.InBack);
        // Has to follow Slide, because it remembers the counter that Slide has just raised.
        DeactivateAfterSlide().Forget();
        if (disableOverlay)
            m_overlayView.DisableOverlay();
    }

    /// <summary>There the dark of a tutorial or a tool covers it with the rest of the bar.</summary>
    public void MoveSettingButtonBack() => (m_canvas.SortingLayer, m_canvas.SortingOrder) = (SortingUtility.BoardEffect, BackOrder);

    /// <summary>Makes way for the hydrant.</summary>
    public void HideSettingsButton() => MoveHandle(m_handleOffPos - new Vector2(0f, AsideDistance / m_canvas.Transform.LocalScale.Y));

    public void ShowSettingsButton() => MoveHandle(m_handleOffPos);

    protected override void OnEnabled()
    {
        // These events are static and would go on calling a disabled view, so OnDisabled takes
        // both handlers off again.
        PowerUp_Hydrant.OnExecuteStarted += HideSettingsButton;
        PowerUp_Hydrant.OnExecuteEnded += ShowSettingsButton;
        PutAway();
    }

    /// <summary>The level may end while the panel is open.</summary>
    protected override void OnUpdate()
    {
        // The overlay is off already, hence false. With the panel closed, HideSettings returns at
        // once, so asking on every update does nothing more.
        if (!m_overlayView.IsOn)
            HideSettings(disableOverlay: false);
    }

    protected override void OnDisabled()
    {
        PowerUp_Hydrant.OnExecuteStarted -= HideSettingsButton;
        PowerUp_Hydrant.OnExecuteEnded -= ShowSettingsButton;
        PutAway();
    }

    private void PutAway()
    {
        IsVisible = false;
        MoveSettingButtonBack();
        // Tweens are killed before the positions are set, or a running one could move its target
        // away again.
        m_asideTween.Kill();
        m_handle.AnchoredPosition = m_handleOffPos;
        foreach (Setting setting in m_settings)
        {
            setting.Slide.Kill();
            setting.Rect.AnchoredPosition = setting.OffPosition;
            setting.Rect.SceneObject.SetActive(false);
        }
    }

    private void Slide(bool isVisible, JTEase ease)
    {
        // Buttons on their way out lie over the board, which takes the pointer again.
        IsVisible = m_row.BlocksPointer = isVisible;
        ToggleConsumer?.Consume(isVisible);
        m_counter++;
        foreach ((int index, Setting setting) in m_settings.Index())
        {
            setting.Slide.Kill();
            setting.Rect.SceneObject.SetActive(true);
            setting.Slide = setting.Rect.JTAnchoredPos(isVisible ? setting.OnPosition : setting.OffPosition, m_duration, ease)
                .SetDelay(m_stepInterval * index);
        }
    }

    private async Promise DeactivateAfterSlide()
    {
        // Say opening made the counter 2 and this hide made it 3. Reopening during the slide makes
        // it 4, so 3 no longer matches and the buttons stay active.
        int counter = m_counter;
        // The last button has the longest delay and all share one duration, so the others have
        // arrived by then.
        await m_settings[^1].Slide;
        if (counter != m_counter)
            return;
        // Waits until now so that the buttons slide out in front.
        MoveSettingButtonBack();
        foreach (Setting setting in m_settings)
            setting.Rect.SceneObject.SetActive(false);
    }

    private void MoveHandle(Vector2 place)
    {
        m_asideTween.Kill();
        m_asideTween = m_handle.JTAnchoredPos(place, AsideSeconds, JTEase.OutBack);
    }

    private sealed class Setting(RectTransform rect)
    {
        public RectTransform Rect { get; } = rect;

        /// <summary>
        /// Read once, at construction, so the button must stand in its open place then. From x =
        /// -40 its hidden place is x = 260.
        /// </summary>
        public Vector2 OnPosition { get; } = rect.AnchoredPosition;

        public Vector2 OffPosition => OnPosition + new Vector2(SlideDistance, 0f);

        public TweenHandle Slide { get; set; }
    }
}
