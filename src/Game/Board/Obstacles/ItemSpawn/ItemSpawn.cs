/*
 * Holds the designer's settings for a spawner and copies them into an ItemSpawnData for each item
 * at start-up. Hits lower the lives in that copy, so the template keeps its own values.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>An obstacle that breaks up into items, which fly to other cells.</summary>
public sealed class ItemSpawn : TemplateComponent<ItemSpawn>
{
    /// <summary>What flies out.</summary>
    [Designer]
    public ItemTemplateId TargetChain { get; set; }

    [Designer]
    public int Count { get; set; }

    [Designer]
    public int Lives { get; set; }

    [Designer]
    public float YOffset { get; set; } = -0.15f;

    /// <summary>
    /// Multiplied by 1 - index on release: the first three items start at -0.225, 0 and 0.225.
    /// </summary>
    [Designer]
    public float XOffset { get; set; } = -0.225f;

    [Designer]
    public AudioClip? DamagedAudioClip { get; set; }

    [Designer]
    public AudioClip? DestroyedAudioClip { get; set; }

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        // OnComponentAlive reads this data without a check, so it has to exist by then.
        itemManager.SetComponent(item, new ItemSpawnData(TargetChain, Count, Lives, YOffset, XOffset));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
