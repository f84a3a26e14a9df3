using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.PowerUps;

/// <summary>The bar of power-ups below the board. It shows what the <see cref="PowerUpManager"/> tells it.</summary>
public sealed partial class PowerUpView : BoardSceneComponent<PowerUpView>
{
    private const float PulseSeconds = 0.5f;
    private const float SlideSeconds = 0.5f;

    /// <summary>In the world.</summary>
    private const float HiddenDistance = 2.5f;

    private PowerUpUIElement[] m_elements = [];
    private Canvas m_buyIconCanvas = null!;
    private Canvas m_countIconCanvas = null!;
    private Canvas m_countTextsCanvas = null!;
    private Canvas m_lockImageCanvas = null!;
    private IPowerUpButtonClickHandler? m_handler;
    private TweenHandle m_tweenHandle;
    private TweenHandle m_slide;

    // Both in the canvas, which follows a shaking camera.
    private Vector3 m_initialPosition;
    private Vector3 m_slideTarget;

    public float IconScaleMultiplier { get; set; } = 1.1f;

    /// <summary>One for each power-up, by its index.</summary>
    public IReadOnlyList<PowerUpUIElement> Elements => m_elements;

    /// <param name="definitions">At least one for each button.</param>
    public void PrepareForSession(PowerUpManager manager, PowerUpDefinition[] definitions, IPowerUpButtonClickHandler handler)
    {
        m_handler = handler;
        for (int i = 0; i < m_elements.Length; i++)
            m_elements[i].Prepare(manager.GetMode(definitions[i].DisableFlag), definitions[i]);
        m_buyIconCanvas.SortingOrder = 5;
        m_countIconCanvas.SortingOrder = 10;
        m_countTextsCanvas.SortingOrder = 15;
        m_lockImageCanvas.SortingOrder = 20;
    }

    public void OnClickPowerUp(int i) => m_handler?.OnClickPowerUp(i, m_elements[i].Button.Transform.Position with { Z = 0f });

    /// <summary>Lifts the button above the dark. The others take no clicks meanwhile.</summary>
    public void SetSelection(int i, PowerUpDefinition powerUp, bool showLighting)
    {
        foreach (PowerUpUIElement other in m_elements.Where(element => element != m_elements[i]))
        {
            other.OnUnselected();
            other.Button.IsInteractable = false;
        }

        m_elements[i].OnSelected();
        m_elements[i].SendSelectionAnalyticsEvent(true);
    }

    public void UnsetSelection(int i, PowerUpDefinition powerUp, bool cancelled)
    {
        m_elements[i].AvailableIndicator?.SetActive(false);
        m_elements[i].OnUnselected();
        if (cancelled)
            m_elements[i].SendSelectionAnalyticsEvent(false);
        foreach (PowerUpUIElement element in m_elements)
            element.Button.IsInteractable = true;
    }

    /// <summary>Lets the icon pulse or rest. One pulses at a time.</summary>
    public void SetInProgress(int i, bool e)
    {
        m_tweenHandle.Kill();
        Transform icon = m_elements[i].IconImage.Transform;
        icon.LocalScale = Vector3.One;
        if (e)
            m_tweenHandle = icon.JTScale(new Vector3(IconScaleMultiplier), PulseSeconds, JTEase.InOutQuad).SetLoops(TweenLoopType.Yoyo, -1);
    }

    public void SetOwnedCount(int i, int ownedCount)
    {
        m_elements[i].CountText.SetText(ownedCount);
        m_elements[i].SetCountState(ownedCount > 0);
    }

    /// <summary>Where the icon lies in the world.</summary>
    public Vector3 GetChargePosition(int i) => m_elements[i].IconImage.Transform.Position;

    /// <summary>This bar has nothing to show a charge with, and reports that.</summary>
    public void SetCharge(int i, float newCharge) => EngineLog.Error(FormattableString.Invariant($"Charge: {newCharge} for {i} element"), this);

    /// <summary>This bar doesn't show it.</summary>
    public void NotifyNotEnoughCurrency(int i, PowerUpDefinition powerUp)
    {
    }

    /// <summary>It will come back to where it is now, even if it is hidden already.</summary>
    public void HidePowerupBar()
    {
        FinishSlide();
        m_initialPosition = Transform.LocalPosition;
        Slide(m_initialPosition - new Vector3(0f, HiddenDistance / Transform.Parent!.LossyScale.Y, 0f));
    }

    public void ShowPowerupBar() => Slide(m_initialPosition);

    /// <summary>Ends its session.</summary>
    public void Dispose()
    {
        m_handler = null;
        m_tweenHandle.Kill();
        FinishSlide();
    }

    private void Slide(Vector3 target)
    {
        m_slide.Kill();
        m_slideTarget = target;
        m_slide = Transform.JTLocalMove(target, SlideSeconds, JTEase.OutBack);
    }

    private void FinishSlide()
    {
        if (!m_slide.IsValid)
            return;
        m_slide.Kill();
        Transform.LocalPosition = m_slideTarget;
    }
}
