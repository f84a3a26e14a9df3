using Tallbrook.Board.Model;

namespace Tallbrook.Board.Simulation;

/// <summary>Keeps a chain out of the pipes. Disposing it lets the chain in again, unless the session has ended.</summary>
public readonly struct DisposablePreventChainEnterPipeAction(int chain, GameSession session) : IDisposable
{
    public void Dispose()
    {
        if (session is { IsCurrent: true, GravityManager: { } gravityManager })
            gravityManager.AllowChainEnterPipe(chain);
    }
}
