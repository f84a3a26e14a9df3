using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The board is filled. Sent on the board's bus, then on the global one.</summary>
public struct InitializationCompletedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The loading screen begins to go away.</summary>
public struct LoadingScreenHiddenEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The loading screen, which its trigger has called, covers everything.</summary>
public struct LoadingScreenVisibleEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The first screen is there.</summary>
public struct ScenesLoadedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
