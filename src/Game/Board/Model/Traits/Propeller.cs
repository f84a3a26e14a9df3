/*
 * Copies the designer's damage and flight settings onto each item as a PropellerData, with IsUsed
 * off. The explosion effect goes along only as its id. The additional landing ranges and the
 * instant activation are not copied, so they have to be read from this component; GetRange puts
 * the landing range and the additional ones under one index.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <summary>Hits the cells around it, flies off and hits where it lands.</summary>
public sealed class Propeller : TemplateComponent<Propeller>, IQuietComponent, IInteractionComponent
{
    [Designer]
    private bool m_instantActivation;

    [PublicAPI]
    public bool InstantActivation { get => m_instantActivation; set => m_instantActivation = value; }

    [Designer]
    public RangeParameters TakeOffDamageRange { get; set; } = RangeParameters.Manhattan_0_1;

    [Designer]
    public int TakeOffDamage { get; set; } = 1;

    [Designer]
    public RangeParameters LandingDamageRange { get; set; } = RangeParameters.Single;

    /// <summary>
    /// In GetRange these have the indices from 1 to the array's length: with two entries,
    /// GetRange(2) returns the last one and GetRange(3) throws.
    /// </summary>
    [Designer]
    public RangeParameters[] AdditionalLandingDamageRanges { get; set; } = [];

    [Designer]
    public int LandingDamage { get; set; } = 1;

    [Designer]
    public int AdditionalPropellers { get; set; }

    [Designer]
    public bool SendAnalyticsEvents { get; set; } = true;

    /// <summary>Required.</summary>
    [Designer]
    public ParticleSystemReference ExplosionParticle { get; set; } = null!;

    [Designer]
    public Vector2 AnimDuration { get; set; }

    [Designer]
    public Vector2 AnimDistance { get; set; }

    /// <param name="rangeIndex">0 is the landing itself; the additional ones follow.</param>
    [PublicAPI]
    public RangeParameters GetRange(int rangeIndex) => rangeIndex == 0 ? LandingDamageRange : AdditionalLandingDamageRanges[rangeIndex - 1];

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        // ExplosionParticle has to be set by now, because its id is read without a check for null.
        itemManager.SetComponent(item, new PropellerData(
            TakeOffDamageRange, TakeOffDamage, LandingDamageRange, LandingDamage, AdditionalPropellers, IsUsed: false, SendAnalyticsEvents,
            ExplosionParticle.Id, AnimDuration, AnimDistance));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
