using Tallbrook.Board.Model;
using Tallbrook.Board.Specials;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Obstacles;

/// <summary>The waits of obstacles that change after a move. Each answers whether its session is still the current one.</summary>
public static class SettleCycle
{
    /// <summary>Waits a frame, and then until nothing is held and nothing falls. The caller mustn't hold an instability meanwhile.</summary>
    /// <param name="delay">Seconds that pass after that.</param>
    public static async Promise<bool> WaitAsync(GameSession session, float delay = 0f) =>
        await session.NextFrameAsync()
        && await session.WaitUntilAsync(session, static session => session.StabilityManager.ReadyForAction)
        && await session.WaitAsync(delay);

    /// <summary>Waits for the propellers that are in the air or, if there are none, for the delay in seconds.</summary>
    public static async Promise<bool> WaitForPropellersOrDelayAsync(GameSession session, float delay) =>
        session.GetSystem<MatchPropellerComponentManager>()!.HasActive() ? await WaitForPropellersAsync(session) : await session.WaitAsync(delay);

    /// <summary>Doesn't wait if none is in the air.</summary>
    public static Promise<bool> WaitForPropellersAsync(GameSession session) =>
        session.WaitUntilAsync(session, static session => !session.GetSystem<MatchPropellerComponentManager>()!.HasActive());
}
