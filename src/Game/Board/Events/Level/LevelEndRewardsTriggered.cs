using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The special pieces that were left on the won board have fired.</summary>
public struct LevelEndRewardsTriggered : IEvent
{
    public bool IsConsumed { get; set; }
}
