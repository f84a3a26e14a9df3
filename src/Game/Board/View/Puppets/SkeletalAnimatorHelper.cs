using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Ties a puppet to its animator and its place in the drawing order. A <see cref="PuppetRig"/> builds it.</summary>
public class SkeletalAnimatorHelper : Component, ISorting
{
    private Material? m_defaultMaterial;

    /// <summary>Its object is the skeleton: a negative horizontal scale there mirrors the figure.</summary>
    public Puppet Renderer { get; set; } = null!;

    public Animator Animator { get; set; } = null!;

    /// <summary>Null for a puppet that no pool has lent.</summary>
    public PoolObject? PoolObject { get; set; }

    public SortingGroup? SortingGroup { get; set; }

    public CallbackListener? CallbackListener { get; set; }

    /// <summary>Carries the graphic's scale in place of the helper's own object.</summary>
    public Transform? ScaleAnchor { get; set; }

    public Material? ShadowMaterial { get; set; }

    public Material? AdditiveMaterial { get; set; }

    /// <summary>By the animator's layers.</summary>
    public Dictionary<int, List<AnimationStateInfo>> AnimationStates { get; } = [];

    /// <summary>The id of the item that the puppet shows, negative if it shows none. The item's system sets it.</summary>
    public int ItemGuid { get; set; } = -1;

    /// <summary>The renderer's material as it was when this was first asked.</summary>
    public Material? DefaultMaterial => m_defaultMaterial ??= Renderer.Material;

    public virtual void SetSorting(int layerId, int orderInLayer)
    {
        if (SortingGroup.Exists())
            (SortingGroup.SortingLayer, SortingGroup.SortingOrder) = (layerId, orderInLayer);
    }

    /// <summary>Back to the first states and the set-up pose.</summary>
    public virtual void ResetAnimator() => Animator.Rebind();

    /// <returns>Seconds, or 0 if the layer has no such state.</returns>
    public float GetAnimationLength(int hash, int layer = 0)
    {
        if (!AnimationStates.TryGetValue(layer, out List<AnimationStateInfo>? states))
            return 0f;
        foreach (AnimationStateInfo state in states)
        {
            if (state.Hash == hash)
                return state.Duration;
        }

        return 0f;
    }
}

/// <param name="Duration">In seconds.</param>
public sealed record AnimationStateInfo(int Hash, float Duration);
