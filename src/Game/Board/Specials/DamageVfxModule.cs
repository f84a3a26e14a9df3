/*
 * Plays a particle effect where an item was hit, without making the caller wait for it.
 * ResolveDependencies has to run before PlayParticleForItem, since it fetches the particle manager
 * that plays the effects. An effect marked as instant passes no delay at all, whatever its
 * ActivationDelay says.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Specials;

/// <summary>Shows the damage that matches do to what lies beside them.</summary>
[Designer]
public sealed class DamageVfxModule : GameSystemModule<LinkDamageManager>
{
    /// <summary>
    /// Null until ResolveDependencies has run.
    /// </summary>
    private ParticleSystemManager m_particleSystemManager = null!;

    public override void ResolveDependencies(
        GameSession session, LinkDamageManager system, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, system, boardContainer, sceneContainer);
        m_particleSystemManager = boardContainer.Resolve<ParticleSystemManager>();
    }

    /// <param name="position">Where the item was when it was hit.</param>
    public void PlayParticleForItem(LinkParticleSystemData effect, Vector3 position) =>
        m_particleSystemManager.PlaySystemAfter(effect.InstantActivation ? null : effect.ActivationDelay, effect.ParticleId, position).Forget();
}
