using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The last tutorial of the level has ended.</summary>
public struct TutorialsCompletedEvent(int tutorialCount) : IEvent
{
    public bool IsConsumed { get; set; }

    public int TutorialCount { get; } = tutorialCount;
}
