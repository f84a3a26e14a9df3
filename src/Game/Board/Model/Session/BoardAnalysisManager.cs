using Tallbrook.Board.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>A place in a game mode for looking at the board between moves. It takes no part in the game.</summary>
public sealed class BoardAnalysisManager : GameSystem<BoardAnalysisManager>, IEventHandler<CascadeStableEvent>
{
    public void OnEventReceived(ref CascadeStableEvent evt)
    {
    }
}
