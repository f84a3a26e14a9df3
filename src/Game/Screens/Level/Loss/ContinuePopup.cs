/*
 * Makes one more offer to a player who stands to lose a streak, an event's progress or both.
 * AddAll builds three variants from one layout, each with the StakeCheck that its StakeView shows.
 * Buying is inherited from MovesOfferPopup; declining enters OpenOnExitState and sends
 * AddMovesPopUpClosedEvent only if that gives the level up.
 */
using Tallbrook.Board.Events;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>A last offer of more moves, which shows what giving up would cost.</summary>
public abstract class ContinuePopup : MovesOfferPopup
{
    private readonly IntVariable m_addMovesCost = Variable.Get<IntVariable>("Int_ContinueCost");
    private StakeView m_stakes = null!;

    protected override int Price => m_addMovesCost.Value;

    /// <summary>Where declining leads.</summary>
    protected virtual UIState OpenOnExitState => UIStatesDbConstants.TryAgain!;

    protected override bool SendAddMovesClosedEvent => true;

    public AudioClip LevelFailAudio { get; set; } = EngineHost.Current.Assets.Get<AudioClip>("board/out_of_moves");

    public static void AddAll(Transform parent)
    {
        Add<WinStreakContinuePopup>(parent, "WinStreakContinue", new StakeCheck(Streak: true, Event: false));
        Add<ZivavavContinuePopup>(parent, "ZivavavContinue", new StakeCheck(Streak: false, Event: true));
        Add<ZivavavAndWinStreakContinuePopup>(parent, "ZivavavAndWinStreakContinue", new StakeCheck(Streak: true, Event: true));
    }

    protected override void OnShow()
    {
        // The popup is built once and can show many times, so what is at stake is brought up to
        // date on each showing.
        m_stakes.Refresh();
        GlobalAudio.Instance.PlayOneShot(LevelFailAudio);
        base.OnShow();
        // Whoever has declined the first offer may already reach for "Try again", which would lie there.
        BuyButton.AnswerSoon().Forget();
    }

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        // Giving up changes what is at stake, so both are asked first.
        UIState next = OpenOnExitState;
        bool givesUp = SendAddMovesClosedEvent;
        // Passes on the parameters read when this popup opened, so the next one gets the same
        // runner and next-level flag.
        Parameters.Enter(next);
        if (givesUp)
            EventManager.Global.SendEvent(new AddMovesPopUpClosedEvent());
    }

    /// <summary>
    /// The layout is the same for every T; the type only decides where declining leads. The
    /// callback sets the fields that OnShow needs.
    /// </summary>
    private static void Add<T>(Transform parent, string stateName, StakeCheck stakes)
        where T : ContinuePopup, new()
    {
        PopupKit kit = PopupKit.Framed(parent, stateName, "Continue?", Hue.Red);
        StakeView view = new(kit.Body, stakes);
        UiText offer = kit.Body.AddText("", TextLook.Heading, width: PopupKit.InnerWidth);
        kit.AddActionButton("Buy", icon: "ui/coin");
        LevelPopupParts.AddGold(kit);
        kit.Finish<T>(p =>
        {
            p.m_stakes = view;
            p.OfferText = offer;
        });
    }
}

public sealed class WinStreakContinuePopup : ContinuePopup;

public sealed class ZivavavAndWinStreakContinuePopup : ContinuePopup;

public sealed class ZivavavContinuePopup : ContinuePopup
{
    /// <summary>
    /// With a streak at stake the player gets another offer, the one for the streak; without one he
    /// goes to TryAgain.
    /// </summary>
    protected override UIState OpenOnExitState => StakeCheck.Current.Streak ? UIStatesDbConstants.WinStreakContinue! : base.OpenOnExitState;

    /// <summary>
    /// Mirrors the condition of OpenOnExitState. While another offer follows, declining doesn't
    /// give the level up yet, so no event is sent and, through CostsLife, the text doesn't speak of
    /// losing a life.
    /// </summary>
    protected override bool SendAddMovesClosedEvent => !StakeCheck.Current.Streak;
}
