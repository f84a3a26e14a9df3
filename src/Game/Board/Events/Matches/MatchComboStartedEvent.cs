/*
 * Hands listeners the combo that was given at construction; only the consumed flag can be set
 * afterwards.
 */
using Tallbrook.Board.Match;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Two special pieces act together.</summary>
public struct MatchComboStartedEvent(ComboBehaviour combo) : IEvent
{
    public bool IsConsumed { get; set; }

    public ComboBehaviour Combo { get; } = combo;
}
