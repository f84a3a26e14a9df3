/*
 * Shows how badly lives are needed and sells a full refill for gold. While open, it checks each
 * update whether a refill is still possible, and closes and leads on once it isn't. The exit
 * button leads on as well, whereas a purchase closes the popup and sends LivesPurchasedEvent,
 * leaving the next step to those who listen. Where LeadOn goes depends on whether the popup was
 * built for the board or for home.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Refills the lives for gold. The home screen and the board each have their own.</summary>
public sealed class BuyLivesPopup : Popup
{
    /// <summary>
    /// The grey button shows this as a passing warning, and the home screen passes it to the page
    /// of teams as its message, so a change shows in both.
    /// </summary>
    public const string RefillLivesWarningText = "Teams are coming soon!";

    /// <summary>The parameter that says that the player asked, and hasn't run out.</summary>
    public const string IsLivesButtonClicked = "IsLivesButtonClicked";

    private const string OutOfLivesHeaderText = "Out of Lives!";
    private const string MoreLivesHeaderText = "More Lives!";

    /// <summary>
    /// Holds the grey button about teams, not the one that sells the refill; RefillClicked uses it
    /// to place the warning.
    /// </summary>
    private Transform m_refillButton = null!;
    private UiText m_headerText = null!;
    private UiImage m_mascotImage = null!;
    private bool m_isInBoard;
    private bool m_wasAsked;

    public DesignerEvent ExitButtonClicked { get; } = new();

    private static IntVariable LivesPrice => Variable.Get<IntVariable>("Int_LivesPrice");

    public static BuyLivesPopup Add(Transform parent, bool isInBoard)
    {
        PopupKit kit = PopupKit.Framed(parent, isInBoard ? "BoardAddLives" : "MainAddLives", OutOfLivesHeaderText);
        Transform well = kit.Body.AddLitWell(new Vector2(PopupKit.InnerWidth, 480f), source: new Vector2(190f, 80f));
        UiImage otter = well.AddIcon("ui/otter_afraid", 430f, new Vector2(-210f, 0f));
        UiImage heart = well.AddIcon("ui/life", 250f, new Vector2(190f, 80f));
        well.AddText("Next life in", TextLook.Body.Sized(38f), new Vector2(190f, -96f));
        LivesTextView.Add(heart, well.AddCountdown(place: new Vector2(190f, -168f), width: 200f).Text);
        // Scales the child added to the well last, which is meant to be the countdown; adding
        // another to the well before this line would scale that one instead.
        well.Children[^1].LocalScale = new Vector3(1.4f);
        kit.Body.AddParagraph("Refill your lives and play on!");
        CounterText.Add(kit.AddActionButton("Refill", icon: "ui/coin").Label!, LivesPrice);
        Button ask = kit.Body.AddImage("ui/button_grey", Vector2.Zero, Kit.NormalButton with { X = 600f }).AsButton();
        ask.Transform.AddText("Teams: soon", TextLook.Label.Sized(59f) with { Material = UiParts.OnGrey }, new Vector2(0f, 8f));
        // At home, the bar at the top says it.
        if (isInBoard)
            LevelPopupParts.AddGold(kit);
        BuyLivesPopup popup = kit.Finish<BuyLivesPopup>(p =>
        {
            p.m_refillButton = ask.Transform;
            p.m_headerText = kit.Title!;
            p.m_mascotImage = otter;
            p.m_isInBoard = isInBoard;
        });
        ask.Clicked.Add(popup.RefillClicked);
        MainAnalyticsToggleConsumer analytics = popup.ReportAtHome(AnalyticsToggleType.OutOfLives);
        popup.OnEnter.Add(() => analytics.Consume(true));
        // Tied to the exit button's event, which a purchase or a refill by other means doesn't
        // raise in this class.
        popup.ExitButtonClicked.Add(() => analytics.Consume(false));
        return popup;
    }

    public void RefillClicked() => DI.Resolve<WarningTextCanvas>().PlayAboveScreens(m_refillButton.Position + new Vector3(0f, 2f, 0f), RefillLivesWarningText);

    protected override void OnShow()
    {
        base.OnShow();
        // A missing parameter counts as not asked, and the header then goes by the number of lives
        // alone.
        m_wasAsked = UIStateManager.TryGetParameter(IsLivesButtonClicked, out bool clicked) && clicked;
        ShowNeed();
    }

    /// <summary>Lives also come by themselves, and from the shop that opens above.</summary>
    protected override void OnUpdate()
    {
        // Without this check a closed popup would go on leading the player away whenever no refill
        // is possible.
        if (!IsOpen)
            return;
        ShowNeed();
        if (LivesManager.Instance.CanRefill)
            return;
        ExitPopup();
        LeadOn();
    }

    protected override void OnActionButtonClicked()
    {
        base.OnActionButtonClicked();
        IntVariable lives = UserInventory.Default.LivesVariable;
        // CanPay is reached only if a refill is possible, since the first failed condition ends
        // the test.
        if (!LivesManager.Instance.CanRefill || !GoldPurchase.CanPay(LivesPrice.Value, ShopOpenContext.Lives))
            return;
        GoldPurchase.Report(LivesPrice.Value, "lives");
        GoldPurchase.Pay(LivesPrice.Value);
        // Sets the lives to the maximum instead of adding to them, so the price is the same
        // however many are missing.
        lives.Value = lives.Max;
        ExitPopup();
        // Sent after the popup has been told to close and the lives are full, because at home
        // LevelStartButton answers by opening the popup before a level.
        EventManager.Global.SendEvent(new LivesPurchasedEvent());
    }

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        ExitButtonClicked.Invoke();
        LeadOn();
    }

    private void ShowNeed()
    {
        // A player who asked sees the cheerful version even with 0 lives; the frightened one needs
        // both 0 lives and no request.
        bool hasLives = m_wasAsked || UserInventory.Default.Lives > 0;
        m_headerText.Text = hasLives ? MoreLivesHeaderText : OutOfLivesHeaderText;
        m_mascotImage.Sprite = Kit.GetSprite(hasLives ? "ui/otter_cheering" : "ui/otter_afraid");
    }

    /// <summary>Leads on to the level, or back to it.</summary>
    private void LeadOn()
    {
        if (!m_isInBoard)
        {
            // Past the last level there is none to open.
            PreLevelPopupEnterHelper.TryEnterPreLevelPopup(sequence: null);
            return;
        }

        // The parameter is written before the state is entered, so that it is in place when that
        // state reads it.
        UIStateManager.BeginParameterWrite();
        UIStateManager.SetParameter("IsInBoard", true);
        UIStatesDbConstants.TryAgain!.Enter();
    }
}
