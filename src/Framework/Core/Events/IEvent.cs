namespace Tallbrook.Framework.Core;

/// <summary>
/// A record sent over an <see cref="EventManager"/>. Handlers get it by reference, so it can also carry their answers.
/// </summary>
public interface IEvent
{
    /// <summary>Set by the handler after which no other shall hear of the event.</summary>
    bool IsConsumed { get; set; }
}
