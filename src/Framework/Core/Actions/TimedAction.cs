namespace Tallbrook.Framework.Core;

/// <summary>Runs an action once every period of the time that it is told of.</summary>
/// <param name="countdown">Seconds until the first run.</param>
/// <param name="period">Seconds, more than 0.</param>
public sealed class TimedAction(Action action, float countdown, float period)
{
    public Action Action { get; set; } = action;

    public float Period { get; set; } = period;

    public float Countdown { get; private set; } = countdown;

    /// <summary>After a long time the action runs several times.</summary>
    public void Update(float dt)
    {
        Countdown -= dt;
        while (Countdown < 0f)
        {
            Countdown += Period;
            Action();
        }
    }
}
