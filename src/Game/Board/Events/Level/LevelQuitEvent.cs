using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A session ends because the player left it. Sent on the global bus.</summary>
public struct LevelQuitEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
