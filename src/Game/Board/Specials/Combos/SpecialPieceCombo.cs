using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Async;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>What all pairs have in common: one piece moves onto the other, and the board waits for them.</summary>
public abstract class SpecialPieceCombo : ComboBehaviour
{
    /// <summary>In cells; longer than any board.</summary>
    protected const int RatedReach = 12;

    /// <summary>Whether the player has to wait from the swap to the end.</summary>
    protected virtual bool BlocksInput => false;

    public sealed override async Promise ExecuteComboAsync(GameSession session, Item item1, Item item2)
    {
        NorbelVibration.Vibrate(DefaultVibration);
        using DisposableInstability instability = session.StabilityManager.AddInstability(this, preventTimeout: true);
        using ComboRun run = new(session, item1, item2);
        using DisposableInputBlocker? inputBlocker = BlocksInput ? session.InputManager.BlockInput(this) : null;
        BeforeSwap(run);
        if (await run.SwapAsync())
            await PlayAsync(run);
    }

    /// <summary>The pieces still stand side by side.</summary>
    protected virtual void BeforeSwap(ComboRun run)
    {
    }

    /// <summary>Both pieces are seen in the second one's cell. Their items have to go.</summary>
    protected abstract Promise PlayAsync(ComboRun run);

    /// <summary>How much a hit around the better one of two cells would be worth.</summary>
    protected static float GetScore(GameSession session, int cell1, int cell2, RangeParameters range) =>
        Math.Max(GetScore(session, cell1, range), GetScore(session, cell2, range));

    protected static float GetScore(GameSession session, int cell, RangeParameters range) =>
        PropellerSolver.GetScore(session.BoardManager.GetCachedPropellerState(), cell, range, session.Level.Width, session.Level.Height);
}
