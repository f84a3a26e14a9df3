/*
 * Maps the session's active tutorial to one gesture, a swipe between two target slots or a tap
 * built by ToolPlay, remembering nothing between calls.
 */
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.PowerUps;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Player;

/// <summary>Does what tutorials ask for.</summary>
public static class TutorialPlay
{
    /// <param name="gesture">None while there is only to wait.</param>
    /// <returns>Whether a tutorial tells the player what to do.</returns>
    public static bool Leads(GameSession session, out Gesture? gesture)
    {
        Tutorial? tutorial = session.TutorialManager.ActiveTutorial;
        bool isReady = session.StabilityManager.ReadyForAction;
        // The first matching arm wins, so a skippable tutorial is tapped away before its type
        // counts. A power-up tutorial has its button tapped until a power-up is active; only then
        // can the later arms match it.
        gesture = tutorial switch
        {
            { TapToSkip: true } => ToolPlay.Tap(new Vector2Int(0, 0)),
            MatchTutorial { TargetSlots.Slots: [var from, var to, ..] } when isReady && session.MoveCounter.MovesUsed == 0 =>
                new Gesture(new Vector2Int(from.X, from.Y), new Vector2Int(to.X, to.Y)),
            ForcedTapTutorial { PresentedSlot: { } slot } => ToolPlay.Tap(session.BoardManager.ToCoord(slot)),
            PowerUpTutorialBase powerUp when session.GetSystem<PowerUpManager>()!.ActivePowerUp is null => ToolPlay.Tap(powerUp.Button.Button),
            AimedPowerUpTutorial aimed => ToolPlay.Tap(new Vector2Int(aimed.TargetCell.X, aimed.TargetCell.Y)),
            UseButtonPowerUpTutorial started => ToolPlay.Tap(started.UseButton),
            _ => null,
        };
        // True with a null gesture means wait: the board is unsettled and the tutorial isn't
        // completed. On a ready board, null gives false.
        return gesture is not null || (!isReady && !session.TutorialManager.IsTutorialCompleted());
    }
}
