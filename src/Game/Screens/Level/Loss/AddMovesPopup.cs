/*
 * Sells extra moves at a price that depends on how often the offer has been shown since the last
 * InitializationCompletedEvent. OnShow raises that count before the base class reads Price.
 * Declining leads to the further offer that StakeCheck names; if there is none, it gives the level
 * up and goes to TryAgain.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Platform;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Screens;

/// <summary>The first offer when the moves have run out. It gets dearer each time within a try.</summary>
public sealed class AddMovesPopup : MovesOfferPopup, IEventHandler<InitializationCompletedEvent>
{
    [Designer]
    private int[] m_addMovesCosts = [3500, 4500, 5500];

    private UiText m_badgeText = null!;
    private Feedback m_feedbackOnVisible = null!;
    /// <summary>
    /// Index into the costs. At -1 no offer has been shown yet, and Price can't be read until
    /// OnShow has raised it.
    /// </summary>
    private int m_failCountInSession = -1;

    /// <summary>
    /// Doesn't depend on the count, so it can be read before any offer has been shown.
    /// </summary>
    public int FirstPrice => m_addMovesCosts[0];

    protected override int Price => m_addMovesCosts[m_failCountInSession];

    protected override bool SendAddMovesClosedEvent => StakeCheck.Current.ContinueState is null;

    public static AddMovesPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "AddMoves", "Out of Moves!", Hue.Red);
        Transform badge = kit.Body.AddScene("ui/otter_afraid").AddIcon("ui/moves_badge", 330f).Transform;
        UiText count = badge.AddText("", TextLook.Title.Sized(150f), new Vector2(-4f, 8f), 250f);
        UiText offer = kit.Body.AddParagraph("");
        kit.AddActionButton("Buy", icon: "ui/coin");
        kit.PopIn(badge, delay: 0.15f);
        LevelPopupParts.AddGold(kit);
        Feedback sigh = EngineHost.Current.Assets.Get<Feedback>("feedbacks/refused");
        return kit.Finish<AddMovesPopup>(p =>
        {
            p.m_badgeText = count;
            p.OfferText = offer;
            p.m_feedbackOnVisible = sigh;
        });
    }

    public void OnEventReceived(ref InitializationCompletedEvent evt) => m_failCountInSession = -1;

    protected override void OnCreated() => this.Listen();

    protected override void OnShow()
    {
        // Has to come before base.OnShow, which writes Price on the button. The cap repeats the
        // last cost: with the default costs, four showings ask 3500, 4500, 5500 and 5500.
        m_failCountInSession = Math.Min(m_failCountInSession + 1, m_addMovesCosts.Length - 1);
        m_badgeText.Text = "+" + LevelPopupParts.Digits(MoveCount);
        m_feedbackOnVisible.Play();
        base.OnShow();
        AnswerSoon().Forget();
    }

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        // Read once and before the event is sent, so that the choice to send it and the state
        // entered below rest on the same answer.
        UIState? lastOffer = StakeCheck.Current.ContinueState;
        if (lastOffer is null)
            EventManager.Global.SendEvent(new AddMovesPopUpClosedEvent());
        Parameters.Enter(lastOffer ?? UIStatesDbConstants.TryAgain!);
    }

    private async Promise AnswerSoon()
    {
        // The cross can't turn grey.
        ExitButton!.SceneObject.SetActive(false);
        // The cross stays away as long as the buy button waits. The popup can be destroyed in that
        // time, so its existence is checked before the cross is touched again.
        await BuyButton.AnswerSoon();
        if (this.Exists())
            ExitButton.SceneObject.SetActive(true);
    }
}
