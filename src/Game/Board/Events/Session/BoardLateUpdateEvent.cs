using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>One frame, after the engine's late updates.</summary>
public struct BoardLateUpdateEvent(float deltaTime) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>In seconds.</summary>
    public float DeltaTime { get; } = deltaTime;
}
