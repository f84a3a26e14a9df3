/*
 * Has the board's frame built and taken down by the BoardBorderRenderer from the scene container.
 * ResolveDependencies must have fetched that renderer before the first event or the disposal,
 * since both use it unchecked. The frame is generated on the first InitializeBoardEvent and again
 * on each OnBoardBGStatusChangedEvent, and disposal clears it.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Keeps the frame around the board's cells.</summary>
public sealed class BoardRenderController :
    GameSystem<BoardRenderController>,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<OnBoardBGStatusChangedEvent>
{
    private BoardBorderRenderer m_boardBorderRenderer = null!;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_boardBorderRenderer = sceneContainer.Resolve<BoardBorderRenderer>();
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this);
        eventManager.AddListener<OnBoardBGStatusChangedEvent>(this);
    }

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        // The handler takes itself off the list on the first call, so after that only background
        // changes generate the borders again.
        Session.EventManager.RemoveListener<InitializeBoardEvent>(this);
        m_boardBorderRenderer.GenerateBorders();
    }

    public void OnEventReceived(ref OnBoardBGStatusChangedEvent evt) => m_boardBorderRenderer.GenerateBorders();

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_boardBorderRenderer.Clear();
    }
}
