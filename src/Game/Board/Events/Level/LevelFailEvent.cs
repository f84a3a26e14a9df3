using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The level is lost; more moves can still bring it back.</summary>
public struct LevelFailEvent(bool isFromQuit) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether the player gave up.</summary>
    public bool IsFromQuit { get; } = isFromQuit;
}
