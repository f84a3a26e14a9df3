/*
 * Holds one item's copy of the settings in Propeller, with the effect as an id and IsUsed false at
 * first.
 */
using System.Numerics;

namespace Tallbrook.Board.Model.Components;

public record struct PropellerData(
    RangeParameters TakeOffDamageRange, int TakeOffDamage, RangeParameters LandingDamageRange, int LandingDamage,
    int AdditionalPropellers, bool IsUsed, bool SendAnalyticsEvents, int ExplosionParticleId, Vector2 AnimDuration,
    Vector2 AnimDistance) : IComponentData;
