/*
 * Draws the particle trails that go with swaps and with items flying to their reward.
 * ResolveDependencies prepares the pools, and StartEffect then rents an instance, turns it along a
 * direction and plays it for both kinds of trail. A swap slash is started and left to itself,
 * while a merge trail goes to the caller, who passes it to EndMergeTrail when the flight is over.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <content>What marks the ways of items.</content>
public sealed partial class MatchVfxModule
{
    private const float DegreesPerRadian = 180f / MathF.PI;

    /// <summary>The seconds in which the last particles of a trail fade.</summary>
    private const float TrailFadeDuration = 1f;

    /// <summary>As many items as two large matches have at once.</summary>
    private const int MergeTrailCapacity = 12;
    private const int SlashCapacity = 2;

    /// <summary>Shows the direction of a swap.</summary>
    [Designer]
    private ParticleEffect? m_matchSlashEffect;

    /// <summary>Follows the items that fly to their reward.</summary>
    [Designer]
    private ParticleEffect? m_mergeSlashEffect;

    public override void ResolveDependencies(
        GameSession session, MatchManager system, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, system, boardContainer, sceneContainer);
        EffectPools.Current.Prepare(m_matchSlashEffect, SlashCapacity);
        EffectPools.Current.Prepare(m_mergeSlashEffect, MergeTrailCapacity);
    }

    private static PoolObject StartEffect(ParticleEffect effect, Vector3 position, Vector3 direction)
    {
        PoolObject instance = EffectPools.Current.Rent(effect);
        instance.Transform.Position = position;
        // Turns the effect around Z so that its X axis points along the way: direction (0, 1)
        // gives 90 degrees, (-1, 0) gives 180.
        instance.Transform.EulerAngles = new Vector3(0f, 0f, MathF.Atan2(direction.Y, direction.X) * DegreesPerRadian);
        ParticleSystem particles = (ParticleSystem)instance.CustomReference!;
        particles.Play();
        return instance;
    }

    private void ShowMatchSlashParticle(int sourceCell, int targetCell)
    {
        if (m_matchSlashEffect is null)
            return;
        Vector3 source = Session.BoardViewManager.GetSlotWorldPosition(sourceCell);
        StartEffect(m_matchSlashEffect, source, Session.BoardViewManager.GetSlotWorldPosition(targetCell) - source);
    }

    private PoolObject? StartMergeTrail(Vector3 source, Vector3 target, float duration)
    {
        if (m_mergeSlashEffect is null)
            return null;
        PoolObject trail = StartEffect(m_mergeSlashEffect, source, target - source);
        // Has the target, duration and ease of the item's graphic in FlyToRewardAsync, so that the
        // two stay together.
        trail.Transform.JTMove(target, duration, m_rewardCollectEase);
        return trail;
    }

    /// <summary>
    /// Accepts null, which stands for a missing effect or for an item that was at the match cell
    /// already.
    /// </summary>
    private static void EndMergeTrail(PoolObject? trail)
    {
        if (trail is null)
            return;
        ((ParticleSystem)trail.CustomReference!).Stop();
        // Released with a delay, since particles that are already out live on after Stop and need
        // the instance until they have faded.
        trail.Release(TrailFadeDuration);
    }
}
