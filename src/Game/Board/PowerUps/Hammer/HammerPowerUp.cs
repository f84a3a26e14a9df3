using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.PowerUps;

/// <summary>A hammer flies from its button to a cell, hits it and flies back.</summary>
public abstract class HammerPowerUp : PowerUpDefinition
{
    protected const float FlightSeconds = 0.5f;

    [Designer]
    private float m_detourDistanceMin = 0.5f;

    [Designer]
    private float m_detourDistanceMax = 4f;

    [Designer]
    public RangeParameters Range { get; set; }

    /// <summary>The effect of a hit cell.</summary>
    [Designer]
    public AssetPointerSO SlotDestroyPointer { get; set; } = null!;

    /// <summary>From the hammer to its button.</summary>
    [Designer]
    public Vector3 ButtonPositionOffset { get; set; }

    protected ParticleSystem[] SlotDestroyParticles { get; private set; } = [];

    /// <summary>Whether a tap that a tutorial doesn't allow puts the hammer back.</summary>
    protected abstract bool EndsOnRefusedTap { get; }

    public override void OnPrepared()
    {
        base.OnPrepared();
        SlotDestroyParticles = GetParticles(SlotDestroyPointer);
    }

    public override void OnClick(int slot) => QueueClick(slot, OnClickSync);

    protected abstract Promise StrikeAsync(int slot, PoolObject hammer);

    protected float GetDetour(Vector3 from, Vector3 to) => GetDetour(from, to, m_detourDistanceMin, m_detourDistanceMax);

    protected override void SendStateChange(bool isEnabled, bool isInstant) =>
        EventManager.Global.SendEvent(new HammerPowerUpStateChangeEvent(isEnabled, isInstant));

    private void OnClickSync(int slot)
    {
        bool isAllowed = IsAllowed(slot);
        if (isAllowed && HasDamageableItem(slot))
        {
            TakeTarget();
            StrikeAsync(slot, PrefabPool.Rent(PoolObjectTemplate)).Forget();
        }
        else if (isAllowed || EndsOnRefusedTap)
        {
            EndExecute();
        }
    }
}
