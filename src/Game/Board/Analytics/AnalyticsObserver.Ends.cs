/*
 * Decides how a play ended and sends the end event. Success and failure go through End, which
 * fixes the result and pauses the clocks; a quit goes straight to PushObservedEvents, which fills
 * in times and scores and sends. m_success remembers the outcome, so that disposal reports a quit
 * only for an undecided play. Buying moves after a failure makes the play undecided again, and the
 * same event can then be sent a second time.
 */
using Tallbrook.Analytics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Analytics;

public sealed partial class AnalyticsObserver :
    IEventHandler<LevelSuccessWithMovesLeftEvent>,
    IEventHandler<LevelSuccessEvent>,
    IEventHandler<LevelFailEvent>,
    IEventHandler<LevelFail_AddMovesEvent>
{
    private const string HighSkillCheckedKey = "HighSkillUserEventChecked";
    private const float SkilledMoveUsage = 0.45f;
    private const float SkilledCombosPerMove = 0.2f;

    /// <summary>Null while the level is undecided.</summary>
    private bool? m_success;
    /// <summary>
    /// Stays -1 unless the level is won with moves left.
    /// </summary>
    private int m_movesLeftOnLevelEnd;
    private float? m_scoreBeforeRemainingMoves;

    private ScoreManager Scores => Session.GetSystem<ScoreManager>()!;

    /// <summary>
    /// Needs a filled board, as it writes to LevelEndEvent. It also settles m_success, so disposal
    /// won't report the quit again.
    /// </summary>
    public void SendQuitEvent()
    {
        LevelEndEvent!.quit = 1;
        PushObservedEvents(success: false);
    }

    public void OnEventReceived(ref LevelSuccessWithMovesLeftEvent evt)
    {
        (m_success, LevelEndEvent!.success) = (true, 1);
        // Score and moves are noted now, because LevelSuccessEvent reads them later, when the
        // remaining moves may have changed both.
        m_scoreBeforeRemainingMoves = Scores.Score;
        m_movesLeftOnLevelEnd = m_moveCounter.MovesLeft;
        Clock.PauseCustomClock(LevelDurationPreBonusClockName);
        Clock.PauseCustomClock(LevelIdleDurationClockName);
    }

    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        LevelEndEvent!.ticket_earned = Variable.GetValue("Int_Reward_Ticket", 0);
        // Zero is a real count here; just -1 falls back to the counter.
        End(success: true, m_movesLeftOnLevelEnd >= 0 ? m_movesLeftOnLevelEnd : m_moveCounter.MovesLeft);
        // The next play raises this to 1 when its board is filled.
        LevelTrial = 0;
    }

    public void OnEventReceived(ref LevelFailEvent evt) => End(success: false, m_moveCounter.MovesLeft);

    public void OnEventReceived(ref LevelFail_AddMovesEvent evt)
    {
        // With m_success back at null, leaving the board before another end counts as a quit.
        LeaveTrace("AddMoves");
        (m_success, LevelEndEvent!.success) = (null, 0);
        LevelEndEvent.add_moves_count++;
        Clock.ResumeCustomClock(LevelDurationPreBonusClockName);
        Clock.ResumeCustomClock(LevelDurationClockName);
    }

    /// <summary>
    /// A negative reading counts as zero.
    /// </summary>
    private static float SecondsOf(string clock) => Math.Max(Clock.GetCustomClockTime(clock), 0f);

    private void ListenToEnds(EventManager events)
    {
        events.AddListener<LevelSuccessEvent>(this, Priority.Low);
        events.AddListener<LevelSuccessWithMovesLeftEvent>(this, Priority.Low);
        events.AddListener<LevelFailEvent>(this, Priority.Low);
        events.AddListener<LevelFail_AddMovesEvent>(this, Priority.Critical);
    }

    private void End(bool success, int movesLeft)
    {
        (LevelEndEvent!.success, LevelEndEvent.moves_left) = (Bit(success), movesLeft);
        foreach (string clock in s_levelClocks)
            Clock.PauseCustomClock(clock);
        PushObservedEvents(success);
    }

    private void PushObservedEvents(bool success)
    {
        // Set even when sending is switched off, so that the outcome is known either way.
        m_success = success;
        if (!m_enableSendBoardAnalyticsEvents.Value)
            return;
        LeaveTrace(success ? "LevelSuccess" : "LevelFail");
        MatchLevelEndAnalyticsEvent end = LevelEndEvent!;
        end.duration_ms = TimeUtility.SecToMs(SecondsOf(LevelDurationClockName));
        end.duration_pre_bonus_ms = TimeUtility.SecToMs(SecondsOf(LevelDurationPreBonusClockName));
        end.duration_idle_ms = TimeUtility.SecToMs(SecondsOf(LevelIdleDurationClockName));
        // Reports a tutorial that is still running when the level ends.
        SendTutorialQuit();
        end.user_score = Scores.Score;
        end.user_score_pre_bonus = m_scoreBeforeRemainingMoves ?? Scores.Score;
        end.score_stars_earned = Scores.StarsEarned;
        // The current level is the next one by now.
        if (success)
            SendMilestone(CurrentLevel - 1);
        NorbelAnalytics.SendEvent(end, save: end.success == 1);
        JudgeFirstLevel(end);
        AnalyticsManager.Instance.Flush();
    }

    private void SendMilestone(int level)
    {
        // The key is kept per level, such as level_5_complete_sent, so winning that level again
        // sends nothing.
        string key = $"level_{level}_complete_sent";
        if (!m_explicitEventLevelNumbers.Contains(level) || Config.Get(key, false))
            return;
        Config.Set(key, true);
        NorbelAnalytics.SendEvent(new LevelSpecifiedCompleteEvent { level = level }, save: true);
    }

    /// <summary>
    /// Looks at the first end that gets this far, won or not, and never again. Using 8 of 20 moves
    /// gives 0.4, which is below 0.45 and enough by itself; so are 3 combos in 12 moves, 0.25
    /// against 0.2.
    /// </summary>
    private void JudgeFirstLevel(MatchLevelEndAnalyticsEvent end)
    {
        if (Config.Get(HighSkillCheckedKey, false))
            return;
        float moveUsage = (float)m_moveCounter.MovesUsed / end.moves_given;
        float combosPerMove = (float)end.combo_total / m_moveCounter.MovesUsed;
        if (moveUsage < SkilledMoveUsage || combosPerMove > SkilledCombosPerMove)
            NorbelAnalytics.SendEvent(new HighSkillUserAnalyticsEvent(moveUsage, combosPerMove), save: true);
        Config.Set(HighSkillCheckedKey, true);
        GlobalSave.SaveInBackground();
    }
}
