/*
 * Shows where tickets come from and offers to play. Both the action button and the exit button go
 * through Hide, which does nothing until OnEnterCompleted has set m_isAtRest; OnHide clears it for
 * the next showing.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Says where tickets come from, and sends the player there. It answers only once it has fully come in.</summary>
public sealed class EarnStarsPopup : Popup
{
    public const string StateName = "EarnStars";

    private bool m_isAtRest;

    public static EarnStarsPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, StateName, "Earn Tickets");
        kit.Body.AddScene("ui/otter_cheering").AddIcon("ui/ticket", 320f);
        // LeagueText gets the paragraph with its usual wording and a second wording for the
        // league.
        LeagueText.Add(
            kit.Body.AddParagraph("Win levels to earn tickets,\nand rebuild the city with them!"),
            "Win levels to earn attacks,\nand attack cities for tickets!");
        kit.AddActionButton("Play");
        return kit.Finish<EarnStarsPopup>();
    }

    public void Hide(bool thenPlay)
    {
        // A press during the entry is dropped, not kept for later, so the player has to press
        // again.
        if (!m_isAtRest)
            return;
        // Closes this popup first, so that the one before a level isn't entered while this one is
        // still open.
        ExitPopup();
        if (thenPlay)
            PreLevelPopupEnterHelper.TryEnterPreLevelPopup(sequence: null);
    }

    protected override void OnEnterCompleted() => m_isAtRest = true;

    protected override void OnHide()
    {
        base.OnHide();
        m_isAtRest = false;
    }

    protected override void OnActionButtonClicked() => Hide(thenPlay: true);

    protected override void OnExitPopupButtonClicked() => Hide(thenPlay: false);
}
