using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <content>
/// How work on the board waits: <c>if (!await session.WaitAsync(seconds)) return;</c>. Every wait ends, at the latest some time
/// after the session, so a <c>using</c> around it lets go of what it holds.
/// </content>
public sealed partial class GameSession
{
    /// <inheritdoc cref="Promise.Wait"/>
    public SessionWait WaitAsync(float seconds) => new(this, Promise.Wait(seconds));

    /// <summary>Goes on in the frame after the tween completed or was killed.</summary>
    public SessionWait WaitAsync(TweenHandle tween) => new(this, tween.ToPromise());

    /// <summary>Waits for other work on the board.</summary>
    public SessionWait WaitAsync(Promise work) => new(this, work);

    /// <inheritdoc cref="Promise.Yield"/>
    public SessionWait NextFrameAsync() => new(this, Promise.Yield());

    /// <inheritdoc cref="Promise.YieldLate"/>
    public SessionWait NextLateFrameAsync() => new(this, Promise.YieldLate());

    /// <summary>Goes on inside a fixed step, the next one if there is no delay, or when the session ends.</summary>
    public SessionWait WaitForStepAsync(long delayMs = 0) => new(this, FixedLoop.Wait(delayMs));

    /// <summary>Asks at once, then once a frame, and no more when the session has ended.</summary>
    /// <param name="context">Handed to the condition, which needs no closure then.</param>
    /// <param name="timeout">Seconds of game time; 0 waits without limit. Afterwards the caller asks himself what holds.</param>
    public async Promise<bool> WaitUntilAsync<T>(T context, Func<T, bool> condition, float timeout = 0f)
    {
        bool goesOn = IsCurrent;
        for (float elapsed = 0f; goesOn && !condition(context) && (timeout <= 0f || elapsed < timeout); elapsed += TimeUtility.ClampedDeltaTime)
            goesOn = await NextFrameAsync();
        return goesOn;
    }
}
