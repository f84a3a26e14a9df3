using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>Stops what plays on the main screen after its current step, or starts it again.</summary>
public struct SequenceStateChangeRequest(bool isCancel) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsCancel { get; } = isCancel;
}
