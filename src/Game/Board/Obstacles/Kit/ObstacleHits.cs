using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;

namespace Tallbrook.Board.Obstacles;

/// <summary>What most obstacles do when they are hit.</summary>
internal static class ObstacleHits
{
    /// <summary>Tells everybody of a hit. Whoever hears of it may do more to the obstacle, or end the session.</summary>
    /// <returns>Whether the obstacle is still there.</returns>
    public static bool ReportHit(this GameSession session, Item obstacle, int? slot = null)
    {
        session.EventManager.SendEvent(new ObstacleDamagedEvent(obstacle, reduceHitCount: true) { OverrideSlot = slot });
        return session.IsCurrent && obstacle.IsValid;
    }

    /// <summary>Does nothing without an effect.</summary>
    public static void PlayEffect(this GameSession session, ParticleSystemReference? effect, Vector3 position)
    {
        if (effect is not null)
            session.GetSystem<ParticleSystemManager>()!.TryPlaySystemAt(effect.Id, position);
    }
}
