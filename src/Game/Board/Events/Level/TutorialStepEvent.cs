using Tallbrook.Board.Flow;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A tutorial has ended.</summary>
public struct TutorialStepEvent(Tutorial tutorial, int step) : IEvent
{
    public bool IsConsumed { get; set; }

    public Tutorial Tutorial { get; } = tutorial;

    /// <summary>Its place among the level's tutorials.</summary>
    public int Step { get; } = step;
}
