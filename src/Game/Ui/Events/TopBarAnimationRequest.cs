using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The bar above the main menu is to come or go.</summary>
public struct TopBarAnimationRequest(bool isVisible) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsVisible { get; } = isVisible;
}
