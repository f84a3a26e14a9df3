/*
 * Shows one power-up button and switches its badges, tint, halo and sorting layers. Prepare comes
 * first, because it fetches the canvas that the later calls sort. Selecting the button remembers
 * its badges, hides them and lifts the button to the overlay layer; unselecting it undoes this
 * from the remembered state. The badges lie in canvases shared with the other buttons, so a change
 * of a badge's layer reaches the whole bar, while showing or hiding one concerns this button
 * alone.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.PowerUps;

/// <summary>A button of the bar, with one of three badges: how many the player owns, that he can buy some, or a lock.</summary>
public sealed class PowerUpUIElement :
    Component,
    IEventHandler<TriggerLevelCompletedPopUpEvent>,
    IEventHandler<SessionInitializedEvent>,
    IEventHandler<LevelFailEvent>
{
    private const float TutorialFadeSeconds = 0.25f;
    private const float CountLiftedSeconds = 2f;

    private static readonly Color s_lockedTint = new(0.62f, 0.66f, 0.76f, 0.6f);

    /// <summary>
    /// The badges as they were before a selection hid them; OnUnselected restores them from here.
    /// </summary>
    private bool m_countObjectVisibilityState;
    private bool m_buyObjectVisibilityState;
    private bool m_isLockedInDefinition;
    private bool m_isTutorialModeActive;
    private Canvas m_canvas = null!;
    private PowerUpMode m_mode;

    /// <summary>Is told when the power-up is taken up, and when it is put back unused.</summary>
    public IConsumer<bool>? ToggleConsumer { get; set; }

    public Button Button { get; set; } = null!;

    public UiImage IconImage { get; set; } = null!;

    public UiImage LockedImage { get; set; } = null!;

    /// <summary>Shines while the button is selected.</summary>
    public SceneObject? AvailableIndicator { get; set; }

    public SceneObject CountObject { get; set; } = null!;

    public SceneObject BuyObject { get; set; } = null!;

    public UiText CountText { get; set; } = null!;

    public Canvas BackgroundSortingGroup { get; set; } = null!;

    /// <summary>
    /// Either source is enough to lock the button, and a locked button has neither count nor offer.
    /// </summary>
    private bool IsLocked => m_isLockedInDefinition || m_mode == PowerUpMode.AlwaysLocked;

    public void Prepare(PowerUpMode mode, PowerUpDefinition powerUp)
    {
        // Has to precede SetCountState below, which shows no badge during a tutorial.
        m_isTutorialModeActive = false;
        m_mode = mode;
        m_isLockedInDefinition = powerUp.IsLocked;
        m_canvas = SceneObject.GetComponent<Canvas>()!;
        SetLayers(SortingUtility.BoardEffect);

        Button.IsInteractable = true;
        IconImage.Sprite = powerUp.Icon;
        IconImage.Color = IsLocked ? s_lockedTint : Color.White;
        LockedImage.Enabled = IsLocked;
        AvailableIndicator?.SetActive(false);
        AvailableIndicator?.Transform.LocalScale = Vector3.One;
        CountText.SetText(powerUp.OwnedCount);
        // This is apart from the switching in ShowBadges: the number is seen only if the text is
        // enabled and its object active. In a mode other than Purchase the count badge can
        // therefore appear without its number.
        CountText.Enabled = !m_isLockedInDefinition && mode == PowerUpMode.Purchase;
        SetCountState(powerUp.IsAvailable);
        powerUp.OnPrepared();
    }

    /// <summary>Shows the count or the offer to buy, unless it is locked or in a tutorial.</summary>
    public void SetCountState(bool isCountVisible)
    {
        // An unlocked button outside a tutorial has exactly one badge: the count if
        // isCountVisible, otherwise the offer to buy. In the other cases both are off.
        bool hasBadge = !IsLocked && !m_isTutorialModeActive;
        ShowBadges(hasBadge && isCountVisible, hasBadge && !isCountVisible);
        RememberBadges();
    }

    public void OnSelected()
    {
        // Must come before HideAll, or the hidden state would be remembered and OnUnselected would
        // bring nothing back.
        RememberBadges();
        HideAll();
        AvailableIndicator?.SetActive(true);
        SetLayers(SortingUtility.BoardUIOverlay);
    }

    public void OnUnselected()
    {
        // Works for buttons that weren't selected too, since SetCountState keeps the remembered
        // state current. The halo is left on here; PowerUpView.UnsetSelection switches it off.
        ShowBadges(m_countObjectVisibilityState, m_buyObjectVisibilityState);
        SetLayers(SortingUtility.BoardEffect);
    }

    /// <param name="isPowerUpTutorial">Whether the tutorial is about this button, which then lies above the dark.</param>
    public async Promise SetTutorialMode(bool isActive, bool isPowerUpTutorial)
    {
        // Set before the wait, so that SetCountState obeys it at once and an earlier call still
        // waiting below sees that a new tutorial has begun.
        m_isTutorialModeActive = isActive;
        if (!isActive)
        {
            // Only the end of a tutorial waits. The button keeps its layer while the dark fades
            // and sinks back afterwards.
            await Promise.Wait(TutorialFadeSeconds);

            // The next tutorial may have begun.
            if (!this.Exists() || m_isTutorialModeActive)
                return;
        }

        BackgroundSortingGroup.SortingLayer = isActive && isPowerUpTutorial ? SortingUtility.BoardUIOverlay : SortingUtility.BoardEffect;
        m_canvas.SortingLayer = BackgroundSortingGroup.SortingLayer;
        SetBoardEffectLayer(SortingUtility.BoardEffect);
        // Has to follow SetBoardEffectLayer, which would lower the count again. It isn't awaited,
        // so the caller doesn't wait the two seconds.
        if (!isActive)
            LiftCountAsync().Forget();
    }

    /// <summary>A use that a tutorial gives has no badge.</summary>
    public void ShowFree() => HideAll();

    public void HideAll() => ShowBadges(count: false, buy: false);

    /// <summary>Sorts the badges, those of the other buttons too.</summary>
    public void SetBoardEffectLayer(int layer)
    {
        SetCountLayer(layer);
        CanvasOf(BuyObject).SortingLayer = CanvasOf(LockedImage.SceneObject).SortingLayer = layer;
    }

    public void SendSelectionAnalyticsEvent(bool condition) => ToggleConsumer?.Consume(condition);

    public void OnEventReceived(ref TriggerLevelCompletedPopUpEvent evt) => SetBoardEffectLayer(SortingUtility.BoardEffect);

    /// <summary>
    /// LevelFailEvent comes from the session's own event manager, so it can be subscribed to only
    /// once there is a session.
    /// </summary>
    public void OnEventReceived(ref SessionInitializedEvent evt) => GameSession.Current?.EventManager.AddListener<LevelFailEvent>(this);

    public void OnEventReceived(ref LevelFailEvent evt) => SetBoardEffectLayer(SortingUtility.BoardEffect);

    protected override void OnCreated()
    {
        this.Listen<TriggerLevelCompletedPopUpEvent>();
        this.Listen<SessionInitializedEvent>();
    }

    /// <summary>
    /// Expects the badge to lie directly under an object with a canvas, and returns that canvas,
    /// not one of the badge's own.
    /// </summary>
    private static Canvas CanvasOf(SceneObject badge) => badge.Transform.Parent!.SceneObject.GetComponent<Canvas>()!;

    private void ShowBadges(bool count, bool buy)
    {
        CountObject.SetActive(count);
        // The number lies in a different canvas from its badge, so it doesn't vanish with
        // CountObject and is switched separately.
        CountText.SceneObject.SetActive(count);
        BuyObject.SetActive(buy);
    }

    private void RememberBadges() => (m_countObjectVisibilityState, m_buyObjectVisibilityState) = (CountObject.ActiveSelf, BuyObject.ActiveSelf);

    private void SetLayers(int buttonLayer)
    {
        // Only the button and its background take the given layer. The badges return to
        // BoardEffect even when the button is lifted.
        m_canvas.SortingLayer = BackgroundSortingGroup.SortingLayer = buttonLayer;
        SetBoardEffectLayer(SortingUtility.BoardEffect);
    }

    private void SetCountLayer(int layer) => CanvasOf(CountObject).SortingLayer = CanvasOf(CountText.SceneObject).SortingLayer = layer;

    /// <summary>What a tutorial has given is seen while its dark fades.</summary>
    private async Promise LiftCountAsync()
    {
        SetCountLayer(SortingUtility.BoardUIOverlay);
        await Promise.Wait(CountLiftedSeconds);
        if (this.Exists())
            SetCountLayer(SortingUtility.BoardEffect);
    }
}
