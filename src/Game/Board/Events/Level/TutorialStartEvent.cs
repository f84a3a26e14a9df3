using Tallbrook.Board.Flow;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The first tutorial of the level begins.</summary>
public struct TutorialStartEvent(Tutorial tutorial) : IEvent
{
    public bool IsConsumed { get; set; }

    public Tutorial Tutorial { get; } = tutorial;
}
