using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.PowerUps;

/// <summary>While a power-up waits for its target, all is dark but the board, its button and a card that says what to do.</summary>
public abstract partial class PowerUpHighlightView : HighlightView
{
    private UiImage m_uiImage = null!;
    private ParticleSystem[] m_particleImages = [];
    private BoardWindow m_window = null!;
    private CanvasGroupAlphaAnimation m_cardFade = null!;

    /// <summary>Holds what lies above the dark.</summary>
    protected Canvas OverlayCanvas { get; private set; } = null!;

    public override void Show(GameSession session, bool showOverlay)
    {
        session.FixedLoop.RunDelayed(0, this, static view => view.AddElement(view.IsHighlighted ? view.m_uiImage : null));
        ShowInternal(showOverlay);
        m_window.Open(session);
        OverlayCanvas.Enabled = true;
        OverlayCanvas.SceneObject.SetActive(true);
        m_cardFade.Target.BlocksPointer = true;
        m_cardFade.SetState(false);
        m_cardFade.AnimateIn();
        foreach (ParticleSystem particles in m_particleImages)
            particles.Play();
    }

    public override void Hide(bool instant)
    {
        HideInternal(instant);
        m_cardFade.Target.BlocksPointer = false;
        if (!instant)
            m_cardFade.AnimateOut();
        foreach (ParticleSystem particles in m_particleImages)
            particles.Stop();
    }

    /// <summary>A tap on the dark puts the power-up back, and so does the escape key, wherever the pointer is.</summary>
    public virtual void HideIfClickedOutside()
    {
        if (EngineHost.Current.Input.WentDown(Key.Escape) || GameSession.Current is { InputManager.DidClickOnSlot: false })
            EventManager.Global.SendEvent(new NonSlotAreaClicked());
    }

    protected override void OnHideCompleted()
    {
        base.OnHideCompleted();
        m_window.Close();
        OverlayCanvas.SceneObject.SetActive(false);
    }
}
