/*
 * Adds moves to the counter one at a time, each with sparks at the counter's place, after the base
 * class has flown the reward there.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.WinStreak;

/// <summary>A reward that flies to the number of moves.</summary>
public sealed class WinStreakMovesAnimation(WinStreakManager manager) : WinStreakItemAnimation(manager)
{
    private const int Moves = 2;
    private const float SecondsBetweenMoves = 0.3f;

    /// <summary>
    /// The second move follows 0.3 seconds after the first, and the flight ends 0.3 seconds after
    /// that. The cell reserved for this reward isn't touched; EndRewardSequence frees it.
    /// </summary>
    protected override async Promise OnRewardReachDestination(int rewardSlot, ItemTemplate itemTemplate)
    {
        for (int i = 0; i < Moves; i++)
        {
            Session.MoveCounter.MovesLeft++;
            ParticleSystem sparks = WinStreakManager.GetAddMovesParticleSystem();
            sparks.Transform.Position = GetTargetPosition(rewardSlot);
            sparks.Play();
            if (!await Session.WaitAsync(SecondsBetweenMoves))
                return;
        }
    }

    protected override Vector3 GetTargetPosition(int rewardSlot) => Session.MoveCounter.ViewPosition;
}
