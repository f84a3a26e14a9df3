using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The buttons beside the main menu are to come or go.</summary>
public struct ButtonLayoutAnimationRequest(bool isVisible) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsVisible { get; } = isVisible;
}
