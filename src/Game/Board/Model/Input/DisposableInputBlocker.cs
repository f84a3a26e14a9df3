namespace Tallbrook.Board.Model;

/// <summary>Keeps the player off the board. Disposing it ends that, unless the session has ended.</summary>
public readonly struct DisposableInputBlocker(GameSession session, object blocker) : IDisposable
{
    public void Dispose()
    {
        if (session is { IsCurrent: true, InputManager: { } inputManager })
            inputManager.UnblockInput(blocker);
    }
}
