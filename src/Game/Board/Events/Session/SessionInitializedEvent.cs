using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A level is ready. Whoever wants to hear how it ends listens on the session's own bus from now on.</summary>
public struct SessionInitializedEvent(GameSession session) : IEvent
{
    public bool IsConsumed { get; set; }

    public GameSession Session { get; } = session;
}
