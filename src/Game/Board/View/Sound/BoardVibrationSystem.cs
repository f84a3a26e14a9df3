using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Board.View;

/// <summary>Lets the player feel matches and refused swaps. Special pieces see to their own feedback.</summary>
public sealed class BoardVibrationSystem :
    GameSystem<BoardVibrationSystem>,
    IEventHandler<AutoMatchCompletedEvent>,
    IEventHandler<ManualMatchCompletedEvent>,
    IEventHandler<MatchSwapFailEvent>
{
    [Designer]
    private Feedback? m_autoMatchFeedback;

    [Designer]
    private Feedback? m_manualMatchFeedback;

    /// <summary>For every match that makes a special piece.</summary>
    [Designer]
    private Feedback? m_manualMatchRewardedFeedback;

    [Designer]
    private VibrationPreset? m_matchSwapFailVibration;

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<AutoMatchCompletedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<ManualMatchCompletedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<MatchSwapFailEvent>(this, Priority.VeryLow);
    }

    public void OnEventReceived(ref AutoMatchCompletedEvent evt) => Play(evt.Shape, m_autoMatchFeedback);

    public void OnEventReceived(ref ManualMatchCompletedEvent evt) => Play(evt.Shape, m_manualMatchFeedback);

    public void OnEventReceived(ref MatchSwapFailEvent evt) => NorbelVibration.Vibrate(m_matchSwapFailVibration);

    private void Play(MatchShape shape, Feedback? plainFeedback)
    {
        Feedback? feedback = shape.Reward.IsValid ? m_manualMatchRewardedFeedback : plainFeedback;
        feedback?.Play();
    }
}
