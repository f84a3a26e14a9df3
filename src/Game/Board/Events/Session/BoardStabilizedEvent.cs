using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>
/// The board has come to rest. The cascade manager hears it before everybody else and consumes it if the cascade goes on.
/// </summary>
public struct BoardStabilizedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
