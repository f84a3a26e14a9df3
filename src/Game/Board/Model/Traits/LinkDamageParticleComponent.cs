using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <summary>Plays an effect where a match beside the item hits it. Without an effect the component does nothing.</summary>
public sealed class LinkDamageParticleComponent : TemplateComponent<LinkDamageParticleComponent>, IQuietComponent
{
    [Designer]
    private ParticleSystemReference? m_particle;

    [Designer]
    private bool m_instantActivation = true;

    /// <summary>In seconds.</summary>
    [Designer(Min = 0)]
    private float m_activationDelay;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        if (m_particle is null)
            return;
        itemManager.SetComponent(item, new LinkParticleSystemData(
            m_particle.Id, m_particle.ShadowParticleSystemReference?.Id ?? -1, m_instantActivation, m_activationDelay));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
