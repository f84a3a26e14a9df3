using Tallbrook.Board.Events;
using Tallbrook.Economy;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Offers more moves for gold; the level goes on if the player takes them.</summary>
public abstract class MovesOfferPopup : Popup
{
    private readonly IntVariable m_failAddMoveCount = Variable.Get<IntVariable>("Int_FailAddMoveCount");

    public abstract int Price { get; }

    protected LevelEndParameters Parameters { get; private set; }

    protected int MoveCount => m_failAddMoveCount.Value;

    protected override void OnShow()
    {
        Parameters = LevelEndParameters.Read();
        ((SoundingButton)ActionButton!).Label!.Text = LevelPopupParts.Digits(Price);
        base.OnShow();
    }

    protected override void OnActionButtonClicked()
    {
        base.OnActionButtonClicked();
        if (!GoldPurchase.CanPay(Price, ShopOpenContext.AddMoves))
            return;
        GoldPurchase.Pay(Price);
        GoldPurchase.Report(Price, "add_moves");
        ExitPopup();
        Parameters.Runner.CurrentSession?.EventManager.SendEvent(new LevelFail_AddMovesEvent(MoveCount));
    }

    /// <param name="isLast">Whether declining gives the level up.</param>
    protected string DescribeOffer(bool isLast)
    {
        string end = isLast && !LivesManager.Instance.HasUnlimitedLives ? ", or lose a life!" : "!";
        return $"Play on with {LevelPopupParts.Digits(MoveCount)} more moves{end}";
    }
}
