using Tallbrook.Board.Model;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.LiveOps;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Meta;

/// <summary>Leads from the start of an event on to a level.</summary>
public static class PreLevelPopupEnterHelper
{
    /// <summary>Whether the league that the player is in has no more levels, only its result.</summary>
    internal static bool IsLeagueOver => CaptainsLeagueUtility.IsActive && CaptainsLeagueManager.Instance.IsCompleted();

    /// <summary>The text of the button that will ask. It promises a level only if one will open.</summary>
    public static string GetButtonText(ISequence? sequence) => IsFollowed(sequence) || IsLeagueOver ? "Continue" : "Play";

    /// <param name="sequence">The step of the home screen's sequence that asks. If another will follow it that needs the player, nothing opens.</param>
    public static void TryEnterPreLevelPopup(ISequence? sequence, Action? onEnterCaptainsPopup = null, Action? onEnterPreLevelPopup = null)
    {
        if (IsFollowed(sequence))
            return;
        if (IsLeagueOver)
        {
            // The steps at home end with the result.
            onEnterCaptainsPopup?.Invoke();
            HomeSequence.GoOn();
        }
        else if (CaptainsLeagueUtility.IsActive ? CaptainsLeagueUtility.IsInLeagueScene : RuntimeLevelDatabase.Instance.NextLevelExists())
        {
            onEnterPreLevelPopup?.Invoke();
            UIStatesDbConstants.PreLevel!.Enter();
        }
        else
        {
            onEnterCaptainsPopup?.Invoke();
            OfferLeague();
        }
    }

    /// <summary>Where no scene shows the league's offer, the player hears that more levels are coming.</summary>
    internal static void OfferLeague()
    {
        if (UIStatesDbConstants.EnterCaptainsLeaguePopup is { Identities.Count: > 0 } offer)
            offer.Enter();
        else
            EventManager.Global.SendEvent(new NoMoreLevelsEvent());
    }

    private static bool IsFollowed(ISequence? sequence) => sequence is not null && HomeSequence.Steps.WillExecuteBlockActionAfter(sequence);
}
