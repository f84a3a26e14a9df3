using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The main menu is to show another page.</summary>
public struct NavigationPageChangeRequest(int page) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Page { get; } = page;
}
