using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The level is over and won.</summary>
public struct LevelSuccessEvent(int completedLevel) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>The number of the level.</summary>
    public int CompletedLevel { get; } = completedLevel;
}
