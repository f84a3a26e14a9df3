using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A special piece was placed at the start of the level.</summary>
[PublicAPI]
public struct PreLevelBoosterPlacedEvent(int index, bool isFree) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Index { get; } = index;

    public bool IsFree { get; } = isFree;
}
