using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The won level's result covers the board.</summary>
public struct LevelSuccessPopupShown : IEvent
{
    public bool IsConsumed { get; set; }
}
