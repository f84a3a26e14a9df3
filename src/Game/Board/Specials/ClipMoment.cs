using Tallbrook.Board.Model;
using Tallbrook.Engine.Animation;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Specials;

/// <summary>The moment of a clip at which the game goes on.</summary>
internal sealed class ClipMoment(Animator animator)
{
    /// <summary>The seconds after the end of a clip at which nobody waits for it any more.</summary>
    private const float Patience = 1f;

    private bool m_isReached;

    /// <summary>For the owner's clip events.</summary>
    public void Reach() => m_isReached = true;

    /// <summary>Ends when the clip says so, or with the session. A clip that says nothing is not to hold up the level.</summary>
    /// <param name="trigger">Named like its state.</param>
    /// <returns>Whether the session still runs. If not, the object may serve the next one.</returns>
    public Promise<bool> PlayAsync(int trigger) => PlayAsync(trigger, animator.GetStateLength(trigger) + Patience, timeoutMessage: null);

    /// <inheritdoc cref="PlayAsync(int)"/>
    public async Promise<bool> PlayAsync(int trigger, float timeout, string? timeoutMessage)
    {
        GameSession session = GameSession.Current!;
        m_isReached = false;
        animator.SetTrigger(trigger);
        float timeLeft = timeout;
        while (!m_isReached && session.IsCurrent && timeLeft > 0f)
        {
            await Promise.Yield();
            timeLeft -= TimeUtility.ClampedDeltaTime;
        }

        if (!m_isReached && session.IsCurrent && timeout > 0f)
            Log.Exception(new TimeoutException(timeoutMessage ?? $"A clip of {animator.Name} doesn't say when the game goes on."));
        return session.IsCurrent;
    }
}
