/*
 * Holds what the offers of extra moves share. OnShow reads the parameters of the loss, writes the
 * price and describes the offer; the action button takes the gold, closes the popup and sends the
 * moves to the current session. Subclasses supply Price, OfferText and SendAddMovesClosedEvent,
 * and must have Price ready before they call base.OnShow.
 */
using Tallbrook.Board.Events;
using Tallbrook.Economy;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Offers more moves for gold; the level goes on if the player takes them.</summary>
public abstract class MovesOfferPopup : Popup
{
    private readonly IntVariable m_failAddMoveCount = Variable.Get<IntVariable>("Int_FailAddMoveCount");

    private bool m_costsLife;

    protected LevelEndParameters Parameters { get; private set; }

    protected int MoveCount => m_failAddMoveCount.Value;

    protected abstract int Price { get; }

    protected UiText OfferText { get; set; } = null!;

    protected SoundingButton BuyButton => (SoundingButton)ActionButton!;

    /// <summary>Whether declining gives the level up.</summary>
    protected abstract bool SendAddMovesClosedEvent { get; }

    private bool CostsLife => SendAddMovesClosedEvent && !LivesManager.Instance.HasUnlimitedLives;

    protected override void OnShow()
    {
        Parameters = LevelEndParameters.Read();
        BuyButton.Label!.Text = LevelPopupParts.Digits(Price);
        DescribeOffer();
        base.OnShow();
    }

    /// <summary>The shop that opens above may bring unlimited lives.</summary>
    protected override void OnUpdate()
    {
        // m_costsLife is what the text says now, so the text is written again only when the answer
        // has changed.
        if (IsOpen && m_costsLife != CostsLife)
            DescribeOffer();
    }

    protected override void OnActionButtonClicked()
    {
        base.OnActionButtonClicked();
        // If the gold is short, CanPay has asked for the shop. This popup stays open, so the
        // player can press the button again afterwards.
        if (!GoldPurchase.CanPay(Price, ShopOpenContext.AddMoves))
            return;
        GoldPurchase.Pay(Price);
        GoldPurchase.Report(Price, "add_moves");
        ExitPopup();
        Parameters.Runner.CurrentSession?.EventManager.SendEvent(new LevelFail_AddMovesEvent(MoveCount));
    }

    private void DescribeOffer()
    {
        m_costsLife = CostsLife;
        OfferText.Text = $"Play on with {LevelPopupParts.Digits(MoveCount)} more moves{(m_costsLife ? ", or lose a life!" : "!")}";
    }
}
