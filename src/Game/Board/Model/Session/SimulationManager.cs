using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>Lets the session's time run ahead of the frames.</summary>
public sealed class SimulationManager : GameSystem<SimulationManager>, IEventHandler<CascadeStableEvent>
{
    private const float FrameSeconds = 0.016666f;
    private const long LongestWaitMs = 60_000;

    private bool m_shouldBreakWait;

    /// <summary>
    /// Lets all fall that can, or gives up after a minute of the session's time. Only the steps of the board and tweens go on: nothing
    /// is drawn, and whatever waits for frames, as new matches do, stands still.
    /// </summary>
    [PublicAPI]
    public void WaitForCascadeStable()
    {
        GameSession session = Session;
        m_shouldBreakWait = false;
        session.EventManager.AddListener(this);
        try
        {
            WaitUntil(() => m_shouldBreakWait, FrameSeconds);
        }
        finally
        {
            if (session.IsCurrent)
                session.EventManager.RemoveListener(this);
        }
    }

    /// <summary>Steps the board and the tweens until the condition holds, or gives up after a minute of the session's time.</summary>
    /// <param name="deltaTime">The seconds of one step.</param>
    public void WaitUntil(Func<bool> condition, float deltaTime)
    {
        GameSession session = Session;
        long stepMs = Math.Max((long)MathF.Round(deltaTime * 1000f), 1);
        for (long time = 0; session.IsCurrent && !condition(); time += stepMs)
        {
            if (time >= LongestWaitMs)
            {
                Log.Exception(new TimeoutException("What was waited for didn't happen"), this);
                return;
            }

            session.FixedLoop.Update(stepMs);
            session.TweenManager.PreUpdate();
            session.TweenManager.Update();
            if (session.IsCurrent)
                session.EventManager.SendEvent(new BoardUpdateEvent(deltaTime));
        }
    }

    public void OnEventReceived(ref CascadeStableEvent evt) => m_shouldBreakWait = true;
}
