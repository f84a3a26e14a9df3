using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The bar below the main menu is to come or go.</summary>
public struct NavBarAnimationRequest(bool isVisible) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsVisible { get; } = isVisible;
}
