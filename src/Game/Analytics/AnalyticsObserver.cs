using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>Measures a play of a level. So far it only tells one play from another and counts the hits that the level takes.</summary>
public sealed class AnalyticsObserver :
    GameSystem<AnalyticsObserver>,
    IEventHandler<ObstacleDamagedEvent>,
    IEventHandler<BirdFallStepEvent>,
    IEventHandler<WillDestroyItemEvent>
{
    /// <summary>The same for everything that is reported about this play.</summary>
    public string GameGuid { get; private set; } = "";

    /// <summary>The hits at obstacles and goals that the level takes.</summary>
    public int ObstacleHitSum { get; private set; }

    /// <summary>Those that are still needed.</summary>
    public int ObstacleHitLeft { get; private set; }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        GameGuid = Guid.NewGuid().ToString();
        ObstacleHitSum = ObstacleHitLeft = session.Level.ObstacleHitCount;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<ObstacleDamagedEvent>(this, Priority.Low);
        eventManager.AddListener<BirdFallStepEvent>(this);
        eventManager.AddListener<WillDestroyItemEvent>(this);
    }

    public void OnEventReceived(ref ObstacleDamagedEvent evt)
    {
        if (evt.ReduceHitCount)
            CountHit();
    }

    public void OnEventReceived(ref BirdFallStepEvent evt) => CountHit();

    public void OnEventReceived(ref WillDestroyItemEvent evt)
    {
        if (evt.Item.Flags.ContainsAny(BoardFlags.LinkItem) && Session.Level.AsksFor(evt.Item.Chain))
            CountHit();
    }

    private void CountHit() => ObstacleHitLeft = Math.Max(0, ObstacleHitLeft - 1);
}
