/*
 * Plays the celebration between reaching the goals and the end of the level. The event stores the
 * moves left, resets the two flags and enters the popup; once entered, the logo grows while the
 * fixed loop holds one delayed call for the confetti and one for the exit. A tap or the finished
 * exit leads to EndLevel, and m_hasEndedLevel keeps that to once per showing. NotifySuccess then
 * either hands over to the reward for the moves left or reports success to the session.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Screens;

/// <summary>Celebrates that all goals are done, then ends the level or lets the moves that are left earn their reward.</summary>
public sealed partial class LevelCompletedAnimationPopup : Popup, IEventHandler<TriggerLevelCompletedPopUpEvent>
{
    private const float LogoSeconds = 0.767f;
    /// <summary>
    /// Three times the logo's time: 3 × 767 ms = 2301 ms, counted from the end of the entry.
    /// </summary>
    private const long ShownMs = 2301;

    /// <summary>
    /// Turns a frame number into a share of LogoSeconds; 23 frames in 0.767 s is about 30 a second.
    /// </summary>
    private const float LogoFrames = 23f;

    /// <summary>Of the logo's animation, when it has nearly its full size.</summary>
    [Designer]
    private int m_particleStartFrame = 5;

    private Transform m_logo = null!;
    private ParticleSystem[] m_confetti = [];
    private AudioClip m_sound = null!;
    private int m_leftMoves;
    private bool m_canSkip;
    private bool m_hasEndedLevel;

    public void OnEventReceived(ref TriggerLevelCompletedPopUpEvent evt)
    {
        m_leftMoves = evt.LeftMoves;
        m_canSkip = false;
        m_hasEndedLevel = false;
        EnterPopup();
    }

    /// <summary>How many of the moves that are left find a place on the board.</summary>
    public int GetScoreMultiplier() => GameSession.Current!.GetSystem<RemainingMoveReward>()!.CalculateScoreMultiplier(m_leftMoves);

    protected override void OnCreated() => this.Listen<TriggerLevelCompletedPopUpEvent>();

    protected override void OnShow()
    {
        base.OnShow();
        // Keeps the logo invisible during the fade-in; it grows from zero once the entry is
        // complete.
        m_logo.LocalScale = Vector3.Zero;
    }

    protected override void OnEnterCompleted()
    {
        base.OnEnterCompleted();
        if (GameSession.Current is not { } session)
            return;
        m_canSkip = true;
        session.AudioManager.QueueAudio(m_sound);
        m_logo.JTScale(Vector3.One, LogoSeconds, JTEase.OutBack);
        // Frame 5 of 23 gives 5 / 23 × 767 ms, rounded to 167 ms.
        session.FixedLoop.RunDelayed((long)MathF.Round(m_particleStartFrame / LogoFrames * LogoSeconds * 1000f), this, static popup => popup.ThrowConfetti());
        session.FixedLoop.RunDelayed(ShownMs, this, static popup => popup.ExitPopup());
    }

    /// <summary>The player doesn't want to wait.</summary>
    protected override void OnActionButtonClicked()
    {
        if (!m_canSkip || m_hasEndedLevel)
            return;
        // A tap ends the level before the fade-out, and the flag this sets stops OnExitCompleted
        // from ending it again.
        EndLevel();
        ExitPopup();
    }

    protected override void OnExitCompleted()
    {
        base.OnExitCompleted();
        m_logo.LocalScale = Vector3.Zero;
        foreach (ParticleSystem confetti in m_confetti)
        {
            confetti.Stop();
            confetti.Clear();
        }

        // When the popup leaves by its timer, the level ends here, after the fade-out.
        if (!m_hasEndedLevel)
            EndLevel();
    }

    /// <summary>
    /// With moves left and no disabling flag, only the event is sent and this method does not
    /// report success itself. With the flag set, the cancelled animation is announced with its
    /// multiplier first, then success is reported. With no moves left, success is reported alone.
    /// </summary>
    private void NotifySuccess(GameSession session, int leftMoves)
    {
        if (leftMoves > 0 && !session.Level.Flags.HasFlag(LevelFlags.DisableLeftMovesAnimation))
        {
            session.EventManager.SendEvent(new LevelSuccessWithMovesLeftEvent(leftMoves));
            return;
        }

        if (leftMoves > 0)
            session.EventManager.SendEvent(new MoveLeftAnimationCancelledEvent(GetScoreMultiplier()));
        session.NotifySuccess();
    }

    private void ThrowConfetti()
    {
        foreach (ParticleSystem confetti in m_confetti)
            confetti.Play();
    }

    private void EndLevel()
    {
        // Set before the call is queued, so a second request in the meantime finds the level
        // already ended.
        m_hasEndedLevel = true;
        // Queued on the fixed loop with no delay instead of called directly; the session is passed
        // along, so the callback uses the one that was current here.
        if (GameSession.Current is { } session)
            session.FixedLoop.RunDelayed(0, session, this, static (session, popup) => popup.NotifySuccess(session, popup.m_leftMoves));
    }
}
