namespace Tallbrook.Board.Model;

/// <summary>Decides when the board has come to rest. Whoever works on the board holds an instability meanwhile.</summary>
public sealed class BoardStabilityManager : GameSystem<BoardStabilityManager>
{
    public bool HasInstability => throw new NotImplementedException();

    /// <summary>Whether the last cascade has ended.</summary>
    public bool CascadeStable => throw new NotImplementedException();

    /// <summary>Whether nothing at all goes on, so that the player can act.</summary>
    public bool ReadyForAction => throw new NotImplementedException();

    /// <summary>Keeps the board unstable until the token is disposed.</summary>
    /// <param name="removeAfterMs">Ends it by itself, in the session's time.</param>
    /// <param name="preventTimeout">Otherwise it is reported and dropped after some seconds.</param>
    public DisposableInstability AddInstability(object source, long? removeAfterMs = null, bool preventTimeout = false) =>
        throw new NotImplementedException();

    /// <summary>Ends the oldest instability of the source, if there is one.</summary>
    public void RemoveInstability(object source) => throw new NotImplementedException();

    public bool HasInstabilitySource(object source) => throw new NotImplementedException();

    /// <summary>The board has changed and is looked at again before it counts as stable.</summary>
    public void TriggerInstability() => throw new NotImplementedException();

    public bool IsBoardStable() => throw new NotImplementedException();
}
