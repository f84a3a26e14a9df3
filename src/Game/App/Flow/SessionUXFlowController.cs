/*
 * Follows each session to its end and opens the screen that fits. The component listens for new
 * sessions, and on each one closes what the last level left open and adds itself to that session's
 * own event bus. Success moves the player's level on and enters the success state; failure leads
 * to the try-again state or, after a banner, to the offer of more moves. Both stop input first or
 * last, through StopInput.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Screens;
using Tallbrook.Ui;

namespace Tallbrook.App;

/// <summary>Hands over from a level that has ended to the screens that follow it.</summary>
public sealed class SessionUXFlowController :
    Component, IEventHandler<SessionInitializedEvent>, IEventHandler<LevelSuccessEvent>, IEventHandler<LevelFailEvent>
{
    private const float BannerSeconds = 0.25f;

    private readonly IntVariable m_currentLevel = UserInventory.Default.CurrentLevel;

    public SessionRunner Runner { get; set; } = null!;

    public BoardOverlayView Overlay { get; set; } = null!;

    public BoardViewManager View { get; set; } = null!;

    public void OnEventReceived(ref SessionInitializedEvent evt)
    {
        // Runs for every new session, also when the last one ended without a screen.
        CloseLastLevel();

        // The session's bus forgets its listeners when the session ends.
        evt.Session.EventManager.AddListener<LevelFailEvent>(this, Priority.High);
        evt.Session.EventManager.AddListener<LevelSuccessEvent>(this, Priority.High);
    }

    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        // When the league's call returns true, the player's own level stays as it is.
        if (!CaptainsLeagueUtility.OnLevelSuccess())
            m_currentLevel.Value++;
        // Done before the success state is entered, so that its screen finds the new level in the
        // settings.
        LevelUtility.CurrentLevel = m_currentLevel.Value;
        // The runner has to be written before Enter, which opens the screen that reads it.
        UIStateManager.BeginParameterWrite();
        UIStateManager.SetParameter(LevelEndParameters.RunnerKey, Runner);
        UIStatesDbConstants.Success!.Enter();
        StopInput();
    }

    public void OnEventReceived(ref LevelFailEvent evt) => ExecuteFailFlowAsync(evt.IsFromQuit).Forget();

    public async Promise ExecuteFailFlowAsync(bool isFromQuit)
    {
        StopInput();
        // A player who quits gets neither the banner nor the offer of more moves.
        if (isFromQuit)
        {
            UIStatesDbConstants.TryAgain!.Enter();
            return;
        }

        // Kept in a local because the runner may hold another session by the time the waits below
        // are over.
        GameSession session = Runner.CurrentSession!;
        OutOfMovesView banner = session.SceneDependencyContainer.Resolve<OutOfMovesView>();
        await banner.ShowAsync();
        await Promise.Wait(BannerSeconds);
        await banner.HideAsync();
        // Another level may have begun during the banner; the offer would then stand over the
        // wrong one.
        if (session.IsCurrent)
            new LevelEndParameters(Runner, ShowNextLevelButton: false).Enter(UIStatesDbConstants.AddMoves!);
    }

    protected override void OnCreated() => this.Listen<SessionInitializedEvent>();

    /// <summary>What still stands over a level that another one has replaced would act on that.</summary>
    private void CloseLastLevel()
    {
        Overlay.Clear();
        UIStatesDbConstants.Success!.Exit();
        UIStatesDbConstants.AddMoves!.Exit();
        UIStatesDbConstants.WinStreakContinue!.Exit();
        UIStatesDbConstants.ZivavavContinue!.Exit();
        UIStatesDbConstants.ZivavavAndWinStreakContinue!.Exit();
        UIStatesDbConstants.TryAgain!.Exit();
    }

    private void StopInput()
    {
        Overlay.DisableOverlay();
        View.SetInputEnabled(false);
    }
}
