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
    public static async Promise<bool> WaitAsync(GameSession session, float delay = 0f)
    {
        do
        {
            await Promise.NextFrame();
        }
        while (session.IsCurrent && !session.StabilityManager.ReadyForAction);

        if (session.IsCurrent && delay > 0f)
            await Promise.Wait(delay);
        return session.IsCurrent;
    }

    /// <summary>Waits for the propellers that are in the air or, if there are none, for the delay in seconds.</summary>
    public static async Promise<bool> WaitForPropellersOrDelayAsync(GameSession session, float delay)
    {
        if (session.GetSystem<MatchPropellerComponentManager>()!.HasActive())
            return await WaitForPropellersAsync(session);
        await Promise.Wait(delay);
        return session.IsCurrent;
    }

    /// <summary>Doesn't wait if none is in the air.</summary>
    public static async Promise<bool> WaitForPropellersAsync(GameSession session)
    {
        while (session.IsCurrent && session.GetSystem<MatchPropellerComponentManager>()!.HasActive())
            await Promise.NextFrame();
        return session.IsCurrent;
    }
}
