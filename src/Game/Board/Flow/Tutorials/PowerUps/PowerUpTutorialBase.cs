using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.PowerUps;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Flow;

/// <summary>
/// Teaches a power-up in two steps: an arrow points at its button, and when the player has taken it he is shown how to use it. He
/// can't put it back, and gets some more in the end.
/// </summary>
public abstract class PowerUpTutorialBase : Tutorial
{
    private const int SecondStepDelayMs = 100;
    private const int FirstStock = 3;

    /// <summary>For a player who had some already: the one that he used, and three more.</summary>
    private const int Gift = 4;

    private TweenHandle m_handPulse;

    [Designer]
    public string TextSecond { get; set; } = "";

    [Designer]
    public Vector2 TextBoxPositionSecond { get; set; } = new(0.5f);

    [Designer]
    public float TextBoxWidthSecond { get; set; } = 670f;

    [Designer]
    public float TextBoxHeightSecond { get; set; } = 255f;

    /// <summary>The power-up's place in the bar.</summary>
    public abstract int PowerUpIndex { get; }

    public abstract PowerUpUIElement Button { get; }

    /// <summary>Whether the player ever came to this tutorial without the power-up.</summary>
    public bool DidAddToPowerUp
    {
        get => Config.Exists(DidAddKey);
        set => Config.Set(DidAddKey, 1);
    }

    protected virtual bool UsesTutorialMode => true;

    private PowerUpManager PowerUps => Session.GetSystem<PowerUpManager>()!;

    private string DidAddKey => "DidAddToPowerUp_" + GetType().Name;

    public override void Start()
    {
        if (PowerUps.GetPowerUpOwnedCount(PowerUpIndex) < 1)
        {
            DidAddToPowerUp = true;
            PowerUps.SetPowerUpOwnedCount(PowerUpIndex, 1);
        }

        ShowContent();
        ListenToPowerUp();
        LiftButton();
        if (UsesTutorialMode)
            Button.SetTutorialMode(true, isPowerUpTutorial: true).Forget();
        Button.ShowFree();
        RectTransform arrow = TutorialView.ShowArrow();
        arrow.SetParent(Button.Transform, false);
        arrow.AnchoredPosition = Vector2.Zero;
        DisableAllSlots();
        base.Start();
    }

    public override void Dispose()
    {
        base.Dispose();
        StopHandAnimation();
        TutorialView.HideArrow();
    }

    /// <summary>Lets the hand swell and shrink, until the view hides at the latest.</summary>
    public void PlayHandAnimation() => m_handPulse = TutorialView.PulseHand();

    public void StopHandAnimation() => m_handPulse.Kill();

    protected abstract void ListenToPowerUp();

    protected abstract void ShowHowToUse();

    /// <typeparam name="TEvent">What the power-up sends when it is taken and used.</typeparam>
    protected void ListenTo<TEvent>()
        where TEvent : struct, IPowerUpStateChangeEvent =>
        Listen((ref TEvent evt) => OnStateChanged(evt.IsEnabled, evt.IsInstant), Priority.Critical, EventManager.Global);

    protected void LiftButton() => TutorialView.AddElement(Button.Transform);

    protected void ShowSecondText() => ShowText(TextSecond, TextBoxPositionSecond, TextBoxWidthSecond, TextBoxHeightSecond);

    protected override void OnFinished()
    {
        if (UsesTutorialMode)
            Button.SetTutorialMode(false, isPowerUpTutorial: true).Forget();
        int owned = PowerUps.GetPowerUpOwnedCount(PowerUpIndex);
        PowerUps.SetPowerUpOwnedCount(PowerUpIndex, DidAddToPowerUp ? Math.Max(owned, FirstStock) : owned + Gift);
    }

    private void OnStateChanged(bool isEnabled, bool isInstant)
    {
        if (isEnabled)
        {
            // At once, or the second click of a double click would put it back.
            PowerUps.LockCurrentPowerUp();
            TutorialView.Hide(hideInstant: true);
            RunDelayed(SecondStepDelayMs, ShowHowToUse);
        }
        else if (isInstant)
        {
            Finish();
        }
    }
}
