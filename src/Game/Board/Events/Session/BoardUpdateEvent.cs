using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>
/// One frame, before the engine's updates. The time is scaled and never longer or shorter than a frame may count.
/// </summary>
public struct BoardUpdateEvent(float deltaTime) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>In seconds.</summary>
    public float DeltaTime { get; } = deltaTime;
}
