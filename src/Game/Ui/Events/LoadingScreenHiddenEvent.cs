using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The loading screen begins to go away.</summary>
public struct LoadingScreenHiddenEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
