using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <summary>Plays an effect where a match or a blast hits the item. Without an effect the component does nothing.</summary>
public sealed class BombDamageParticleComponent : TemplateComponent<BombDamageParticleComponent>, IQuietComponent
{
    [Designer]
    private ParticleSystemReference? m_particle;

    [Designer]
    private bool m_instantActivation;

    /// <summary>In seconds.</summary>
    [Designer(Min = 0)]
    private float m_activationDelay;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        if (m_particle is null)
            return;
        itemManager.SetComponent(item, new BombParticleSystemData(
            m_particle.Id, m_particle.ShadowParticleSystemReference?.Id ?? -1, m_activationDelay, m_instantActivation));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
