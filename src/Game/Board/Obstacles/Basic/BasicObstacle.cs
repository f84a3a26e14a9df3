using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>An obstacle whose hits count down its level within the chain.</summary>
public sealed class BasicObstacle : TemplateComponent<BasicObstacle>
{
    /// <summary>Only matches of this chain hit it; of all, if there is none.</summary>
    [Designer]
    public ChainId ChainId { get; set; }

    /// <summary>Whether each step down counts for the goal, not only the end.</summary>
    [Designer]
    public bool DecreaseGoalOnLevelDown { get; set; }

    /// <summary>Whether matches beside it hit it.</summary>
    [Designer]
    public bool ReceiveNeighborLinkDamage { get; set; } = true;

    /// <summary>Whether such a hit ends with it, or goes on to what lies below.</summary>
    [Designer]
    public bool ConsumeLinkDamage { get; set; } = true;

    [Designer]
    public int Lives { get; set; } = 1;

    /// <summary>The seconds for which nothing in its cell can be matched or swapped afterwards.</summary>
    [Designer]
    public float PreventActionOnCellAfterDestroyDuration { get; set; }

    [Designer]
    public float ShakeOnDamage { get; set; }

    /// <summary>Only matches of these chains hit it; of all, if there are none.</summary>
    [Designer]
    public ChainId[] LinkDamageChainIds { get; set; } = [];

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, new BasicObstacleData(ChainId, ReceiveNeighborLinkDamage, DecreaseGoalOnLevelDown, ConsumeLinkDamage));
        itemManager.SetComponent(item, new LivesData(Lives));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
