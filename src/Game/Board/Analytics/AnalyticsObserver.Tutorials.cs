/*
 * Reports a tutorial from its start through its steps to its completion, or to a quit if the level
 * ends first. The start event is kept in m_tutorialStartEvent, and its id and name are copied into
 * all later events so that they can be joined. While that field is null, steps, completions and
 * quits are ignored. PushObservedEvents calls SendTutorialQuit at the end of a level.
 */
using Tallbrook.Analytics;
using Tallbrook.Board.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Analytics;

public sealed partial class AnalyticsObserver :
    IEventHandler<TutorialStartEvent>,
    IEventHandler<TutorialStepEvent>,
    IEventHandler<TutorialsCompletedEvent>
{
    /// <summary>Set while a tutorial runs.</summary>
    private TutorialStartAnalyticsEvent? m_tutorialStartEvent;
    /// <summary>
    /// The last step that was sent. SendTutorialQuit takes its step number from here, or 0 if there
    /// was none.
    /// </summary>
    private TutorialStepAnalyticsEvent? m_tutorialStepEvent;

    public void OnEventReceived(ref TutorialStartEvent evt)
    {
        // The new tutorial_id belongs to this run alone; GameGuid is shared with the rest of the
        // play.
        m_tutorialStartEvent = new TutorialStartAnalyticsEvent
        {
            onboarding_event = Bit(IsOnboarding),
            game_guid = GameGuid,
            level = CurrentLevel,
            tutorial_name = evt.Tutorial.AnalyticsName,
            tutorial_id = CreateId(),
        };
        NorbelAnalytics.SendEvent(m_tutorialStartEvent, save: true);
        // Two clocks start together: this one is restarted at each step, the other runs on for the
        // whole tutorial.
        Clock.StartCustomClock(TutorialDurationClockName);
        Clock.StartCustomClock(TutorialTotalDurationClockName);
    }

    public void OnEventReceived(ref TutorialStepEvent evt)
    {
        if (m_tutorialStartEvent is not { } start)
            return;
        // Reads the time since the previous step, or since the start for the first one, and begins
        // the next measurement in the same call. After 2.6 seconds duration is 3 and duration_ms
        // 2600; an exact half rounds to the even number, so 2.5 gives 2.
        float seconds = Math.Max(Clock.RestartCustomClock(TutorialDurationClockName), 0f);
        m_tutorialStepEvent = new TutorialStepAnalyticsEvent
        {
            game_guid = GameGuid,
            tutorial_id = start.tutorial_id,
            tutorial_name = start.tutorial_name,
            duration = (int)MathF.Round(seconds),
            duration_ms = (int)TimeUtility.SecToMs(seconds),
            step = evt.Step,
            level = CurrentLevel,
            tutorial_step_name = evt.Tutorial.StepName,
        };
        NorbelAnalytics.SendEvent(m_tutorialStepEvent, save: true);
    }

    public void OnEventReceived(ref TutorialsCompletedEvent evt)
    {
        if (m_tutorialStartEvent is not { } start)
            return;
        float seconds = Math.Max(Clock.StopCustomClock(TutorialDurationClockName, logEx: true), 0f);
        Clock.StopCustomClock(TutorialTotalDurationClockName, logEx: true);
        TutorialEndAnalyticsEvent end = new()
        {
            onboarding_event = Bit(IsOnboarding),
            game_guid = GameGuid,
            tutorial_id = start.tutorial_id,
            duration = (int)MathF.Round(seconds),
            duration_ms = (int)TimeUtility.SecToMs(seconds),
            level = CurrentLevel,
            tutorial_name = start.tutorial_name,
            moves_made = m_moveCounter.MovesUsed,
            step_count = evt.TutorialCount,
        };
        NorbelAnalytics.SendEvent(end, save: true);
        // From here on the level's end no longer reports a tutorial quit, and stray steps are
        // dropped.
        m_tutorialStartEvent = null;
    }

    private void ListenToTutorials(EventManager events)
    {
        events.AddListener<TutorialStartEvent>(this, Priority.Critical);
        events.AddListener<TutorialStepEvent>(this, Priority.Critical);
        events.AddListener<TutorialsCompletedEvent>(this, Priority.Critical);
    }

    private void SendTutorialQuit()
    {
        if (m_tutorialStartEvent is not { } start)
            return;
        // Takes the clock that steps don't restart, so the time covers the tutorial from its
        // start.
        float seconds = SecondsOf(TutorialTotalDurationClockName);
        TutorialQuitAnalyticsEvent quit = new()
        {
            tutorial_name = start.tutorial_name,
            tutorial_id = start.tutorial_id,
            level = CurrentLevel,
            last_step = m_tutorialStepEvent?.step ?? 0,
            game_guid = GameGuid,
            duration = (int)MathF.Round(seconds),
            duration_ms = (int)TimeUtility.SecToMs(seconds),
        };
        NorbelAnalytics.SendEvent(quit, save: true);
    }
}
