/*
 * Ties a highlight view to one type of state event: the view listens while it is enabled, shows
 * itself on an enabling event and hides on a disabling one. The classes at the end differ only in
 * the event they name, which is what links each to its power-up.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.PowerUps;

/// <summary>The view of the kind that sends the event.</summary>
public abstract class PowerUpHighlightView<TEvent> : PowerUpHighlightView, IEventHandler<TEvent>
    where TEvent : struct, IPowerUpStateChangeEvent
{
    /// <summary>Whether it leaves the screen to a running tutorial.</summary>
    protected virtual bool YieldsToTutorials => true;

    public void OnEventReceived(ref TEvent evt)
    {
        // Hiding needs no session and ignores tutorials, so a view that is already open can still
        // be closed.
        if (!evt.IsEnabled)
            Hide(evt.IsInstant);
        else if (GameSession.Current is { } session && (!YieldsToTutorials || session.TutorialManager.IsTutorialCompleted()))
            Show(session, showOverlay: true);
    }

    protected override void OnEnabled() => EventManager.Global.AddListener<TEvent>(this);

    protected override void OnDisabled()
    {
        // Once it no longer listens, no event could close the view, so it is hidden at once.
        EventManager.Global.RemoveListener<TEvent>(this);
        Hide(instant: true);
    }
}

public sealed class HammerPowerUpView : PowerUpHighlightView<HammerPowerUpStateChangeEvent>;

public sealed class GunPowerUpView : PowerUpHighlightView<GunPowerUpStateChangeEvent>;

public sealed class SwapPowerUpView : PowerUpHighlightView<SwapPowerUpStateChangeEvent>;

public sealed class HydrantPowerUpView : PowerUpHighlightView<HydrantPowerUpStateChangeEvent>;

public sealed class TrainPowerUpView : PowerUpHighlightView<TrainPowerUpStateChangeEvent>;
