using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Events;

/// <summary>The zeppelin has chosen its cells. The sender owns their list.</summary>
public struct ZeplinTargetedEvent(UnsafeList<int> targetCellIndex) : IEvent
{
    public bool IsConsumed { get; set; }

    public UnsafeList<int> TargetCellIndex { get; } = targetCellIndex;
}
