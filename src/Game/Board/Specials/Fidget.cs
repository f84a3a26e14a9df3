using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Specials;

/// <summary>Lets a piece that waits for its use stir now and then.</summary>
/// <param name="intervalRange">The seconds from one time to the next, from and to.</param>
internal sealed class Fidget(Animator animator, Vector2 intervalRange)
{
    private static readonly int s_idle = AnimatorHash.Of("Idle");

    /// <summary>Tells what still waits that its time is over.</summary>
    private int m_round;

    public void Begin() => StirAsync(++m_round).Forget();

    public void End() => m_round++;

    private async Promise StirAsync(int round)
    {
        while (true)
        {
            // What is only seen must not shift the random numbers that the board draws.
            await Promise.Wait(float.Lerp(intervalRange.X, intervalRange.Y, Chance.Shared.NextSingle()));
            if (round != m_round)
                return;
            animator.SetTrigger(s_idle);
        }
    }
}
