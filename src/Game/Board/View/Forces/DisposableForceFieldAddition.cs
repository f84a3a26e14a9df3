using Tallbrook.Board.Model;

namespace Tallbrook.Board.View;

/// <summary>Keeps a force field on the board. Disposing it ends that, unless the session has ended.</summary>
public readonly struct DisposableForceFieldAddition(GameSession session, ForceField field) : IDisposable
{
    public void Dispose()
    {
        if (session.IsCurrent)
            field.Controller.RemoveField(field);
    }
}
