/*
 * Runs a caller's change on the current session while the lockstep restriction of its boards and
 * items is lifted. Edit leaves without calling the action unless the session is initialized and
 * IsOnBoard accepts the slot.
 */
using Tallbrook.Board.Model;

namespace Tallbrook.App.Admin;

/// <summary>Changes the board by hand, outside its fixed step.</summary>
internal static class BoardEditing
{
    public const int Disco = 320483454;
    public const int Bomb = 508804199;
    public const int Propeller = 446197833;
    public const int RocketH = 184670430;
    public const int RocketV = 2140963549;

    public static bool IsOnBoard(GameSession session, int slot) => session.BoardManager.CheckSlot(slot) && session.BoardManager.GetSlotEnabled(slot);

    /// <summary>Does nothing without a level that has this slot.</summary>
    public static void Edit(int slot, Action<GameSession> edit)
    {
        if (GameSession.Current is not { IsInitialized: true } session || !IsOnBoard(session, slot))
            return;
        session.BoardManager.DisableLockstepRestriction();
        session.ItemManager.DisableLockstepRestriction();
        try
        {
            edit(session);
        }
        finally
        {
            // Stands in a finally block so that an edit that throws can't leave the restriction
            // lifted; the exception still reaches the caller.
            session.BoardManager.EnableLockstepRestriction();
            session.ItemManager.EnableLockstepRestriction();
        }
    }
}
