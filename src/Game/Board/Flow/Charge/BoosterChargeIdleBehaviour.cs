/*
 * Schedules a blink whenever the idle state is entered, after a time drawn between the two limits.
 * With limits of 2 and 6, a draw of 0.5 gives 4 seconds, passed on as 4000 milliseconds.
 */
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Lets the charger blink a random while after he has begun to idle.</summary>
public sealed class BoosterChargeIdleBehaviour : StateCallback
{
    /// <summary>In seconds.</summary>
    [Designer(Min = 0)]
    private float m_minStartTime;

    /// <inheritdoc cref="m_minStartTime"/>
    [Designer(Min = 0)]
    private float m_maxStartTime;

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        float seconds = float.Lerp(m_minStartTime, m_maxStartTime, Chance.Shared.NextSingle());
        DI.Resolve<TimedScheduler>().ScheduleOffset(new ContextParams(animator), (long)(seconds * 1000f), static (ref data, _) =>
        {
            // Nothing here cancels the scheduled call, so the animator may be gone when it
            // arrives.
            if (data.ContextParameters.Context1 is Animator blinking && blinking.Exists())
                blinking.SetTrigger(BoosterChargeView.H_IDLE_BLINK);
        });
    }
}
