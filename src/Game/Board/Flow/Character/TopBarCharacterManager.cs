/*
 * Ties the character's view to the life of a session: it is resolved from the scene container,
 * prepared in LateInitialize and disposed with the system. ResolveDependencies has to run before
 * LateInitialize, which uses the view without a null check.
 */
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Lets the character above the board watch each session.</summary>
public sealed class TopBarCharacterManager : GameSystem
{
    private TopBarCharacterView? m_view;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_view = sceneContainer.Resolve<TopBarCharacterView>();
    }

    public override void LateInitialize(GameSession session)
    {
        base.LateInitialize(session);
        m_view!.PrepareForSession(session);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_view?.Dispose();
        m_view = null;
    }
}
