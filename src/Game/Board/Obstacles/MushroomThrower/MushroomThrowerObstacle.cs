using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>An obstacle that throws items onto the board whenever hits have charged it.</summary>
public sealed class MushroomThrowerObstacle : TemplateComponent<MushroomThrowerObstacle>
{
    [Designer]
    public ChainId ChainId { get; set; }

    /// <summary>In seconds.</summary>
    [Designer]
    public float PreventActionOnCellAfterDestroyDuration { get; set; }

    [Designer]
    public bool ReceiveNeighborLinkDamage { get; set; } = true;

    [Designer]
    public bool DecreaseGoalOnLevelDown { get; set; }

    [Designer]
    public bool ConsumeLinkDamage { get; set; } = true;

    /// <summary>The level at which it has closed for good.</summary>
    [Designer]
    public int ClosedStateIndex { get; set; }

    /// <summary>The level at which it charges anew.</summary>
    [Designer]
    public int ResetStateIndex { get; set; }

    [Designer]
    public int Lives { get; set; } = 1;

    /// <summary>What it throws.</summary>
    [Designer]
    public ItemTemplateId TemplateId { get; set; }

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, new MushroomThrowerObstacleData(
            TemplateId, ChainId, ReceiveNeighborLinkDamage, DecreaseGoalOnLevelDown, ConsumeLinkDamage, ResetStateIndex, ClosedStateIndex));
        itemManager.SetComponent(item, new LivesData(Lives));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
