/*
 * Builds the popup that a building's card enters when the tickets don't suffice, and leads from it
 * to the popup before a level.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Sends a player who can't pay for a building to the next level.</summary>
public sealed class NotEnoughTicketsPopup : Popup
{
    internal static NotEnoughTicketsPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "NotEnoughTickets", "Need Tickets?");
        kit.Body.AddScene("ui/otter_neutral").AddIcon("ui/ticket", 320f);
        LeagueText.Add(kit.Body.AddParagraph("Win levels to earn more tickets!"), "Win levels to earn attacks,\nand attack cities for tickets!");
        kit.AddActionButton("Play");
        return kit.Finish<NotEnoughTicketsPopup>();
    }

    protected override void OnActionButtonClicked()
    {
        // The upgrade view isn't hidden here but in the callbacks, and the same function is passed
        // for both.
        PreLevelPopupEnterHelper.TryEnterPreLevelPopup(null, HideUpgradeView, HideUpgradeView);
        ExitPopup();

        // The view is resolved when a callback runs, not at the click.
        static void HideUpgradeView() => DI.Resolve<UpgradeProgressView>().Hide(true, true);
    }
}
