/*
 * Holds the designer settings of items collected at the bottom and gives their propeller priority
 * to each item as it is initialised. The sounds stay on the template, where the collection reads
 * them.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>The items can't be broken; they are collected where nothing lies below them.</summary>
public sealed class ReachBottomDestroy : TemplateComponent<ReachBottomDestroy>, IInteractionComponent
{
    [Designer]
    private int m_propellerPriority;

    [Designer]
    private AudioClip? m_collectSound;

    [Designer]
    private AudioClip? m_destroySound;

    public int PropellerPriority { get => m_propellerPriority; set => m_propellerPriority = value; }

    /// <summary>
    /// Queued when the collection starts, whereas DestroySound waits until the flight has arrived.
    /// </summary>
    public AudioClip? CollectSound => m_collectSound;

    public AudioClip? DestroySound => m_destroySound;

    public bool InstantActivation => false;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        // Copies the number, so a later change of PropellerPriority doesn't reach this item.
        itemManager.SetComponent(item, new ReachBottomDestroyComponentData(PropellerPriority));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
