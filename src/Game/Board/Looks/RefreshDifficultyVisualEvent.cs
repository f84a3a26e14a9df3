using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Looks;

/// <summary>The player has entered or left the league's scene.</summary>
public struct RefreshDifficultyVisualEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
