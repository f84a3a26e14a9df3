using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.PowerUps;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.Flow;

/// <summary>What tutorials are shown with: the dark, and above it a text, a picture, a hand, an arrow and the card of a new item.</summary>
public sealed partial class TutorialView : BoardSceneComponent<TutorialView>
{
    private const float MinFontSize = 30f;
    private const float MaxFontSize = 56f;
    private const float PulseScale = 1.15f;
    private const float PulseSeconds = 0.75f;

    [Designer(Min = 0)]
    private float m_overlayAlpha = 0.85f;

    /// <summary>In seconds, like all durations and delays here.</summary>
    [Designer(Min = 0)]
    private float m_animDurationIn = 0.75f;

    [Designer(Min = 0)]
    private float m_animDurationOut = 0.25f;

    /// <summary>For each letter of a text that is typed.</summary>
    [Designer(Min = 0)]
    private float m_textAnimationStepDuration = 0.015f;

    private TutorialManager? m_manager;
    private string? m_currentVisibleText;
    private TweenHandle m_overlayTween;
    private TweenHandle m_handFadeTween;
    private TweenHandle m_handMoveTween;
    private TweenHandle m_textFadeTween;
    private TweenHandle m_typeWriterTween;
    private TweenHandle m_arrowTween;

    public bool IsTutorialVisible { get; private set; }

    /// <summary>The sorting layer of what is lifted.</summary>
    public int TutorialLayerValue { get; } = SortingUtility.BoardUIOverlay;

    [Designer]
    public Sprite? DefaultTextBg { get; set; }

    [Designer]
    public Color DefaultTextColor { get; set; } = TextLook.Brown;

    public UiImage HandImage { get; private set; } = null!;

    public ParticleSystem HandTrail { get; private set; } = null!;

    public PowerUpUIElement HammerPowerUpButton => BarButton(0);

    /// <summary>A bar has the gun or the train.</summary>
    public PowerUpUIElement GunPowerUpButton => BarButton(1);

    public PowerUpUIElement TrainPowerUpButton => BarButton(1);

    public PowerUpUIElement HydrantPowerUpButton => BarButton(2);

    public PowerUpUIElement CauldronPowerUpButton => BarButton(PowerUp_Cauldron.BarIndex);

    public PowerUpUIElement ZeplinPowerUpButton => BarButton(4);

    public Button CauldronUseButton => m_dependencyContainer.Resolve<CauldronPowerUpView>().UseButton;

    public Button ZeplinUseButton => m_dependencyContainer.Resolve<ZeplinPowerUpView>().UseButton;

    public void SetManager(TutorialManager? manager) => m_manager = manager;

    public void TrySkip() => m_manager?.TrySkip();

    /// <summary>The hint comes after the dark and the text, about when a tap begins to count.</summary>
    public void SetTapToSkip(bool enabled)
    {
        m_tapToSkipText.SetActive(enabled);
        if (enabled)
            AnimateScale(m_skipLabel, m_scaleAnimationDurationPerItem, 2 * m_scaleAnimationDelayPerItem, 1f);
    }

    /// <param name="showOverlay">Without it the dark is clear, but keeps taps off the buttons all the same.</param>
    public void Show(bool showOverlay)
    {
        if (IsTutorialVisible)
            return;
        IsTutorialVisible = true;
        ReturnOverlayElementsToOriginalParents();
        ReturnHighlightMesh();
        m_overlayTween.Kill();
        m_canvas.Enabled = m_front.Enabled = m_canvasGroup.IsInteractable = m_canvasGroup.BlocksPointer = true;
        m_textCanvas.Enabled = m_picture.Enabled = false;
        m_overlayTween = m_canvasGroup.JTAlpha(showOverlay ? m_overlayAlpha : 0f, m_animDurationIn, JTEase.OutQuint);
        foreach (EngineObject element in DefaultOverlayElements)
            AddElement(element);
    }

    /// <param name="hideInstant">Also cuts short a fade that has begun.</param>
    public void Hide(bool hideInstant)
    {
        if (!IsTutorialVisible && !(hideInstant && m_canvas.Enabled))
            return;
        IsTutorialVisible = false;
        KillTweens();
        HideIconWithName();
        SetTapToSkip(false);
        if (hideInstant)
        {
            m_textCanvasGroup.Alpha = 0f;
            HandImage.Color = Color.White.WithAlpha(0f);
            HideArrow();
            OnHideCompleted();
            return;
        }

        m_textFadeTween = m_textCanvasGroup.JTAlpha(0f, m_animDurationOut, JTEase.InQuint);
        m_handFadeTween = HandImage.JTAlpha(0f, m_animDurationOut, JTEase.InQuint);
        m_overlayTween = m_canvasGroup.JTAlpha(0f, m_animDurationOut, JTEase.InQuint).OnCompleted(this, static view => view.OnHideCompleted());
    }

    public void OnHideCompleted()
    {
        HandTrail.SceneObject.SetActive(false);
        m_canvas.Enabled = m_front.Enabled = m_canvasGroup.IsInteractable = m_canvasGroup.BlocksPointer = false;
        HandImage.Enabled = m_textCanvas.Enabled = m_picture.Enabled = false;
        m_canvasGroup.Alpha = 0f;
        ReturnOverlayElementsToOriginalParents();
        ReturnHighlightMesh();
    }

    /// <summary>Works without the dark too; then <see cref="HideText"/> takes it away.</summary>
    /// <param name="position">Anchor and pivot of the panel in the view.</param>
    public void ShowText(string text, Vector2 position, float textWidth, float textHeight, float fontScale, bool showPortrait, bool typeWriterAnimation)
    {
        m_portrait.Enabled = showPortrait;
        AnimateScale(m_textRootImage.Transform, m_scaleAnimationDurationPerItem, delay: 0f, scale: 1f);
        m_textRootImage.Sprite = DefaultTextBg;
        m_tutorialText.Color = DefaultTextColor;
        Place(m_textCanvas.SceneObject.RectTransform, position);
        m_textCanvas.SceneObject.RectTransform.SizeDelta = new Vector2(textWidth, textHeight);
        (m_tutorialText.Layout.MinFontSize, m_tutorialText.Layout.MaxFontSize) = (MinFontSize * fontScale, MaxFontSize * fontScale);
        m_textFadeTween.Kill();
        m_typeWriterTween.Kill();
        m_textCanvas.Enabled = true;
        m_tutorialText.Text = text;
        if (text.Length > 0 && text == m_currentVisibleText)
        {
            m_textCanvasGroup.Alpha = 1f;
            return;
        }

        m_currentVisibleText = text;
        if (typeWriterAnimation)
            TypeText(text.Length);
        m_textCanvasGroup.Alpha = 0f;
        m_textFadeTween = m_textCanvasGroup.JTAlpha(1f, m_animDurationIn, JTEase.OutQuint);
    }

    public void HideText() => m_textCanvas.Enabled = false;

    /// <param name="position">Anchor and pivot of the picture in the view.</param>
    public void ShowImage(Sprite sprite, Vector2 position, float scale)
    {
        m_picture.Enabled = true;
        m_picture.Sprite = sprite;
        m_picture.SetNativeSize();
        Place(m_picture.RectTransform, position);
        m_picture.Transform.LocalScale = new Vector3(scale);
    }

    /// <returns>The hand, for the caller to place and move. It points at its pivot.</returns>
    public RectTransform ShowHand()
    {
        HandImage.Color = Color.White.WithAlpha(0f);
        HandImage.Enabled = true;
        m_handFadeTween.Kill();
        m_handFadeTween = HandImage.JTAlpha(1f, m_animDurationIn, JTEase.OutQuint);
        return GetHandTransform();
    }

    public RectTransform GetHandTransform() => HandImage.RectTransform;

    /// <summary>The tween is killed when the view hides or gets another.</summary>
    public TweenHandle SetHandTween(TweenHandle handle)
    {
        m_handMoveTween.Kill();
        return m_handMoveTween = handle;
    }

    /// <summary>Lets the hand swell and shrink until the view hides.</summary>
    public TweenHandle PulseHand() => SetHandTween(GetHandTransform().JTScale(new Vector3(PulseScale), PulseSeconds, JTEase.InOutQuad)
        .SetLoops(TweenLoopType.Yoyo, -1)
        .OnKilled(HandImage.Transform, static hand => hand.LocalScale = Vector3.One));

    /// <returns>The arrow, which points from above at wherever the caller puts it.</returns>
    public RectTransform ShowArrow()
    {
        m_arrowTransform.SceneObject.SetActive(true);
        m_arrowTransform.LocalScale = Vector3.One;
        m_arrowTween.Kill();
        m_arrowTween = m_arrowImage.JTScale(new Vector3(PulseScale), PulseSeconds / 2f, JTEase.InOutQuad)
            .SetLoops(TweenLoopType.Yoyo, -1)
            .OnKilled(m_arrowImage, static arrow => arrow.LocalScale = Vector3.One);
        return m_arrowTransform;
    }

    public void HideArrow()
    {
        m_arrowTween.Kill();
        m_arrowTransform.SetParent(m_front.Transform, false);
        m_arrowTransform.SceneObject.SetActive(false);
    }

    /// <returns>A conjurer's hat, inactive until the caller shows it.</returns>
    [PublicAPI]
    public RectTransform GetMagicHat() => m_magicHatTransform;

    protected override void OnDestroyed()
    {
        KillTweens();
        KillPops();
        m_arrowTween.Kill();
        m_windowMesh.DestroyNow();
    }

    private static void Place(RectTransform rect, Vector2 position)
    {
        rect.Pivot = rect.AnchorMin = rect.AnchorMax = position;
        rect.AnchoredPosition = Vector2.Zero;
    }

    private PowerUpUIElement BarButton(int index) => m_dependencyContainer.Resolve<PowerUpView>().Elements[index];

    private void TypeText(int length)
    {
        m_tutorialText.Text = "";
        m_typeWriterTween = JobTweenExt.JTFloat(0f, length, length * m_textAnimationStepDuration, JTEase.Linear, (_, count) =>
            m_tutorialText.Layout.SetText(m_currentVisibleText.AsSpan(0, (int)MathF.Round(count)))).SetDelay(m_animDurationIn / 2f);
    }

    private void KillTweens()
    {
        m_textFadeTween.Kill();
        m_typeWriterTween.Kill();
        m_handFadeTween.Kill();
        m_handMoveTween.Kill();
        m_overlayTween.Kill();
    }
}
