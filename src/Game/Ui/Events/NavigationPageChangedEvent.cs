using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The main menu shows another page.</summary>
public struct NavigationPageChangedEvent(int page) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Page { get; } = page;
}
