using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Specials;

/// <summary>
/// Keeps the hits that are on their way, and tells propellers about obstacles that take several. So far there are no such
/// obstacles.
/// </summary>
public sealed class MultiLevelProppelerPriorityComponentManager : GameSystem<MultiLevelProppelerPriorityComponentManager>, IEventHandler<OnPropellerTargetChangedEvent>
{
    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        PropellerSolver.Initialize(SlotCount);
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<OnPropellerTargetChangedEvent>(this);
    }

    public void OnEventReceived(ref OnPropellerTargetChangedEvent evt) => evt.TargetCells.Dispose();

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        PropellerSolver.Dispose();
    }
}
