/*
 * Supplies the base pool with trail emitters that are silent both when made and when returned. The
 * renter switches the emitting on.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>Lends trails that don't emit yet.</summary>
public sealed class TrailRendererPool : RendererPool<TrailRendererPool, TrailEmitter>
{
    private protected override string Description => "Trail renderer";

    private protected override TrailEmitter Create(SceneObject owner) => owner.AddComponent<TrailEmitter>(static trail => trail.Emitting = false);

    private protected override void Reset(TrailEmitter trail)
    {
        trail.SortingOrder = 0;
        trail.Emitting = false;
        // A renter may have hung the trail on something that moves, so it comes back under the
        // pool.
        trail.Transform.SetParent(Transform, keepWorldPlace: false);
    }
}
