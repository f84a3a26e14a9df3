/*
 * Routes new items and hits to the controller that runs their kind of obstacle. When an item comes
 * alive, the manager listens for its bomb and link damage and passes it to InitItem; a later hit
 * finds the controller through the item's template and ends in HandleDamage. The controller fields
 * are filled in ResolveDependencies, which must therefore run before the first item arrives.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>Takes the hits on all obstacles that grow together, and hands each to the controller of its kind.</summary>
public sealed class CompositeIManager : ComponentSystem<CompositeI>, IEventHandler<BombDamageEvent>, IEventHandler<LinkDamageEvent>
{
    private HoneyController m_honeyController = null!;
    private CollectiveObstacleController m_collectiveObstacleController = null!;
    private LockObstacleController m_lockObstacleController = null!;
    private ConveyorObstacleController m_conveyorObstacleController = null!;
    private CactusObstacleController m_cactusObstacleController = null!;
    private JellyObstacleController m_jellyObstacleController = null!;

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        // Bound in this earlier step because the controllers resolve the manager in their own
        // ResolveDependencies, while it resolves them in its own.
        boardContainer.Bind(this);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_honeyController = boardContainer.Resolve<HoneyController>();
        // Ice hears its hits itself, but no game mode has only some of these kinds.
        boardContainer.Resolve<IceController>();
        m_collectiveObstacleController = boardContainer.Resolve<CollectiveObstacleController>();
        m_lockObstacleController = boardContainer.Resolve<LockObstacleController>();
        m_conveyorObstacleController = boardContainer.Resolve<ConveyorObstacleController>();
        m_cactusObstacleController = boardContainer.Resolve<CactusObstacleController>();
        m_jellyObstacleController = boardContainer.Resolve<JellyObstacleController>();
    }

    /// <returns>Null for the kinds that have none.</returns>
    /// <exception cref="NotImplementedException">It is ice.</exception>
    public CompositeItemController? GetController(CompositeI compositeI) => compositeI.Type switch
    {
        CompositeIType.Honey => m_honeyController,
        CompositeIType.Collective => m_collectiveObstacleController,
        CompositeIType.Lock => m_lockObstacleController,
        CompositeIType.Ice => throw new NotImplementedException("Ice is not implemented"),
        CompositeIType.Conveyor => m_conveyorObstacleController,
        CompositeIType.Cactus => m_cactusObstacleController,
        CompositeIType.Jelly => m_jellyObstacleController,
        _ => null,
    };

    /// <summary>
    /// Goes straight to the controller, without the flag checks that the event handlers make first.
    /// </summary>
    public void HandleDamage(Item item) => RequireController(item).HandleDamage(item);

    /// <summary>An item that refuses the blast shields what lies below it all the same.</summary>
    public void OnEventReceived(ref BombDamageEvent evt)
    {
        evt.IsConsumed = true;
        if (!evt.TargetItem.Flags.ContainsAny(BoardFlags.DisableReceiveBombDamage))
            HandleDamage(evt.TargetItem);
    }

    public void OnEventReceived(ref LinkDamageEvent evt)
    {
        // Unlike a refused bomb, a refused link hit leaves IsConsumed as it was.
        if (evt.TargetItem.Flags.ContainsAny(BoardFlags.DisableReceiveLinkDamage))
            return;
        CompositeItemController controller = RequireController(evt.TargetItem);
        if (!controller.CanReceiveLinkDamage(evt))
            return;
        // A lock doesn't override SetLinkDamageReceived, so its hit leaves Result unchanged and
        // yet is consumed below.
        if (controller.SetLinkDamageReceived)
            evt.Result |= DamageResult.Received;
        // Set whatever the controller then does: HandleDamage returns nothing, and a slot group
        // may ignore an item that is in no group.
        evt.IsConsumed = true;
        controller.HandleDamage(evt.TargetItem);
    }

    /// <summary>
    /// A kind without a controller throws here, when its item arrives, and not just at its first
    /// hit.
    /// </summary>
    protected override void OnComponentAlive(ref ComponentAliveEvent<CompositeI> evt)
    {
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item);
        EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item);
        RequireController(evt.Component).InitItem(evt.Item);
    }

    /// <summary>
    /// Damage events carry the item but not its component, so the kind is read from the item's
    /// template.
    /// </summary>
    private CompositeItemController RequireController(Item item) => RequireController(GetItemTemplate(item.TemplateId).GetComponent<CompositeI>());

    /// <summary>
    /// Turns a missing controller into an exception: TreasureMap falls to the default case, gives
    /// null and throws InvalidOperationException here, whereas Ice has already thrown inside
    /// GetController.
    /// </summary>
    private CompositeItemController RequireController(CompositeI kind) =>
        GetController(kind) ?? throw new InvalidOperationException($"{kind.Type} has no controller");
}
