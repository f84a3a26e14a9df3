/*
 * Passes each event on by reference, so what the delegate writes reaches the caller's own value.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Board;

/// <summary>Answers events as a test likes.</summary>
public sealed class Listener<T>(Listener<T>.Answer answer) : IEventHandler<T>
    where T : struct, IEvent
{
    public delegate void Answer(ref T evt);

    public void OnEventReceived(ref T evt) => answer(ref evt);
}
