namespace Tallbrook.Board.Model;

/// <summary>Keeps the board unstable. Disposing it ends that, unless the session has ended.</summary>
public readonly struct DisposableInstability(GameSession session, object source) : IDisposable
{
    public void Dispose()
    {
        if (session is { IsCurrent: true, StabilityManager: { } stabilityManager })
            stabilityManager.RemoveInstability(source);
    }
}
