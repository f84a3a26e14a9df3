using Tallbrook.Board.View;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A graphic is about to be released. Sent on the channel of its local id, then to all.</summary>
public struct WillDestroyGraphicEvent(GraphicHandle handle) : IEvent
{
    public bool IsConsumed { get; set; }

    public GraphicHandle Handle { get; } = handle;
}
