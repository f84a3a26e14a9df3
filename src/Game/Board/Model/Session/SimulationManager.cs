using Tallbrook.Board.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>Lets the session's time run ahead of the frames.</summary>
public sealed class SimulationManager : GameSystem<SimulationManager>, IEventHandler<CascadeStableEvent>
{
    private const long StepMs = 17;
    private const long LongestWaitMs = 60_000;

    private bool m_shouldBreakWait;

    /// <summary>
    /// Plays the running cascade to its end, or gives up after a minute of the session's time. Only the steps of the board and
    /// tweens go on; nothing is drawn.
    /// </summary>
    public void WaitForCascadeStable()
    {
        GameSession session = Session;
        m_shouldBreakWait = false;
        session.EventManager.AddListener(this);
        try
        {
            for (long time = 0; !m_shouldBreakWait && session.IsCurrent; time += StepMs)
            {
                if (time >= LongestWaitMs)
                {
                    Log.Exception(new TimeoutException("The cascade didn't end"), this);
                    return;
                }

                session.FixedLoop.Update(StepMs);
                session.TweenManager.PreUpdate();
                session.TweenManager.Update();
            }
        }
        finally
        {
            if (session.IsCurrent)
                session.EventManager.RemoveListener(this);
        }
    }

    public void OnEventReceived(ref CascadeStableEvent evt) => m_shouldBreakWait = true;
}
