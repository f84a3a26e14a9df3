using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.Specials;

namespace Tallbrook.Player;

/// <summary>Looks for what systems forgot to take back.</summary>
public static class SessionCheck
{
    /// <summary>What is left behind on a board that rests.</summary>
    /// <param name="allowFreeGraphics">Whether there may be pictures without an item.</param>
    public static IEnumerable<string> FindLeftovers(GameSession session, bool allowFreeGraphics = false)
    {
        BoardManager board = session.BoardManager;
        IObstacleHoldings[] holdings = [.. session.Systems.OfType<IObstacleHoldings>()];
        int graphicCount = holdings.Sum(system => system.GraphicCount);
        for (int slot = 0; slot < session.Level.SlotCount; slot++)
        {
            foreach (Item item in board.GetSlotItems(slot))
                graphicCount += item.Address.Slot == slot && item.Data.HasGraphic ? 1 : 0;
            if (PropellerSolver.GetPendingHitCounts()[slot] != 0)
                yield return $"Slot {slot} waits for a hit.";
            // A pipe has some of its own.
            if (!board.GetSlotFallThrough(slot) && board.AnyCellFlags(slot, (BoardFlags)ulong.MaxValue) && !holdings.Any(system => system.HoldsCellFlags(slot)))
                yield return $"Slot {slot} keeps flags.";
            if (board.GetSlotFallThrough(slot) && !board.GetSlotItems(slot).IsEmpty)
                yield return $"An item is stuck in slot {slot}.";
            if (board.GetSlotEnabled(slot) && !(session.InputManager.IsSlotInputEnabled(slot) && session.InputManager.IsSlotLinkEnabled(slot)))
                yield return $"Slot {slot} takes no input.";
        }

        int[] chains = new int[session.Level.SlotCount];
        board.GetDefaultLayerChainMask(chains, BoardFlags.None, BoardFlags.LinkItem, useTemplateId: false);
        for (int slot = 0; slot < chains.Length; slot++)
        {
            // What lies under a cobweb can't be matched yet.
            if (board.GetSlotItems(slot) is [.., { Layer: > Layer.Default } cover] && cover.Flags.ContainsAny(BoardFlags.DisableLink))
                chains[slot] = -1;
        }

        if (MatchSolver2.ShapeExists(chains, board.Width, board.Height, session.GetSystem<MatchManager>()!.Logic.FundamentalShapes, disallowExtensions: false))
            yield return "A match is ready.";
        if (session.StabilityManager.HasInstability)
            yield return "Somebody holds an instability.";
        if (!allowFreeGraphics && graphicCount != session.GraphicManager.GraphicCount)
            yield return $"There are {session.GraphicManager.GraphicCount} pictures for {graphicCount} items.";
    }

    /// <summary>What nothing has fallen into, though the levels of the game never run out of items and no obstacle is in the way.</summary>
    public static IEnumerable<string> FindGaps(GameSession session)
    {
        for (int slot = 0; slot < session.Level.SlotCount; slot++)
        {
            if (session.BoardManager.GetSlotEnabled(slot) && IsVacant(session.BoardManager, slot) && !IsShutIn(session.BoardManager, slot))
                yield return $"Slot {slot} stays empty.";
        }
    }

    /// <summary>Ice and the like don't fill a cell.</summary>
    private static bool IsVacant(BoardManager board, int slot) =>
        !board.CollidesWith(slot, CollisionLayer.Default) && !board.AnyItemFlags(slot, BoardFlags.DisableSlotFall | BoardFlags.DisableSlotFill);

    /// <summary>Whether obstacles keep everything from falling into an empty slot.</summary>
    private static bool IsShutIn(BoardManager board, int slot)
    {
        bool isBelowObstacle = false;
        for (int side = -1; side <= 1; side++)
        {
            if (!board.ToIndex((slot % board.Width) + side, (slot / board.Width) + 1, out int above))
                continue;
            // Pipes lead straight down.
            while (side == 0 && board.GetSlotFallThrough(above) && above + board.Width < board.SlotCount)
                above += board.Width;
            if (!board.GetSlotEnabled(above))
                continue;
            if (IsVacant(board, above))
                isBelowObstacle |= IsShutIn(board, above);
            else if (board.AnyItemFlags(above, BoardFlags.DisableSlotFall))
                isBelowObstacle = true;
            else
                return false;
        }

        return isBelowObstacle;
    }
}
