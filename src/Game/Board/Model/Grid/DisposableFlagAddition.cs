namespace Tallbrook.Board.Model;

/// <summary>Flags on a cell. Disposing it takes them off, unless the session has ended.</summary>
public readonly struct DisposableFlagAddition(GameSession session, int cellIndex, BoardFlags flags) : IDisposable
{
    public void Dispose()
    {
        if (session is { IsCurrent: true, BoardManager: { } boardManager })
            boardManager.RemoveFlags(cellIndex, flags);
    }
}
