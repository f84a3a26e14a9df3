using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The player goes on from the result screen.</summary>
public struct BeforeWellDoneHiddenEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
