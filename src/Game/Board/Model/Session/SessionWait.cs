using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Model;

/// <summary>
/// A wait of a session's work, whose answer says whether the session is still the current one. If not, the caller returns and
/// touches nothing more: the systems may serve the next session. It costs no more than the promise itself.
/// </summary>
public readonly struct SessionWait(GameSession session, Promise promise)
{
    public Awaiter GetAwaiter() => new(session, promise.GetAwaiter());

    public readonly struct Awaiter(GameSession session, PromiseAwaiter awaiter) : IPromiseAwaiter
    {
        public bool IsCompleted => awaiter.IsCompleted;

        public bool GetResult()
        {
            awaiter.GetResult();
            return session.IsCurrent;
        }

        public void SetStateMachineHandle(StateMachineHandle stateMachineHandle) => awaiter.SetStateMachineHandle(stateMachineHandle);

        /// <inheritdoc cref="PromiseAwaiter.OnCompleted"/>
        public void OnCompleted(Action continuation)
        {
        }

        /// <inheritdoc cref="PromiseAwaiter.OnCompleted"/>
        public void UnsafeOnCompleted(Action continuation)
        {
        }
    }
}
