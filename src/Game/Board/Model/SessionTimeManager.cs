namespace Tallbrook.Board.Model;

/// <summary>Counts the real time since the session began.</summary>
public sealed class SessionTimeManager : GameSystem<SessionTimeManager>
{
    public static int SessionTimeMilliseconds { get; private set; }
}
