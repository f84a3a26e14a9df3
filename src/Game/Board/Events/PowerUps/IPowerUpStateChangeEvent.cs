using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A power-up of one kind was taken up, put back or used.</summary>
public interface IPowerUpStateChangeEvent : IEvent
{
    /// <summary>Whether it waits for a target.</summary>
    bool IsEnabled { get; }

    /// <summary>Whether it has just got one.</summary>
    bool IsInstant { get; }
}
