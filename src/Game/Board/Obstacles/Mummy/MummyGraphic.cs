using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>A stone figure that loses a bandage with each hit. The states of its animator are named like the triggers that lead there.</summary>
public sealed class MummyGraphic : Component, IItemInitializer
{
    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Template = new("mummy", PrefabPool.NeverReturn, static root =>
    {
        Animator animator = EngineHost.Current.Assets.Get<PuppetRig>("puppets/mummy").Build<SkeletalAnimatorHelper>(root.SceneObject).Animator;
        root.CustomReference = root.SceneObject.AddComponent<SphereCollider>();
        root.CustomReferences = [root.SceneObject.AddComponent<MummyGraphic>(graphic => graphic.m_animator = animator)];
    });

    private Animator m_animator = null!;

    /// <summary>One that begins below the highest level has lost its first bandages already.</summary>
    public void InitializeForItem(GameSession session, ItemTemplate template, Item item)
    {
        if (!MummyComponentManager.TryGetHitAnimation(template.Level, out int state))
            return;
        m_animator.Play(state, normalizedTime: 1f);
        m_animator.Advance(0f);
    }
}

/// <summary>Marks a round body that effects may bounce off while it is enabled.</summary>
public sealed class SphereCollider : Component;
