/*
 * Sells whatever a PurchasableItemDefinition describes. TryBuyPowerUpEvent brings the definition,
 * which travels to OnShow as a parameter of the UI state; OnShow fills in the texts, price and
 * icon and notes how many the player owns. The popup closes after a purchase, when the level is
 * won, or when the owned number rises. OnPopUpEnter and OnPopUpExit tell the definition when a
 * showing begins and ends.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Sells a pack of power-ups or boosters for gold.</summary>
public sealed class PowerUpPurchasePopUp : Popup, IEventHandler<TryBuyPowerUpEvent>, IEventHandler<WinConditionsSatisfiedEvent>
{
    private const string DefinitionKey = "PurchaseDefinition";
    private const float IconSize = 300f;

    private UiText m_headerText = null!;
    private UiText m_messageText = null!;
    private UiText m_priceText = null!;
    private UiImage m_iconImage = null!;
    private InGameShopTrigger m_inGameShopTrigger = null!;
    /// <summary>
    /// Null until the first showing. It is kept after closing, because OnExitCompleted still needs
    /// it.
    /// </summary>
    private PurchasableItemDefinition? m_definition;
    private int m_ownedBefore;
    /// <summary>
    /// Tells OnPopUpExit whether the pack was bought by this popup's button; one that comes from
    /// the shop leaves it false.
    /// </summary>
    private bool m_didPurchase;

    /// <summary>It lies above the popup that asked for it, which is still there when it closes.</summary>
    public static PowerUpPurchasePopUp Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "PowerUpPurchase", "", layer: UILayer.Two);
        RectTransform well = kit.Body.AddLitWell(new Vector2(PopupKit.InnerWidth, 440f));
        UiImage icon = well.AddIcon("ui/hammer", IconSize);
        well.AddText("x" + LevelPopupParts.Digits(PurchasableItemDefinition.PackSize), TextLook.Title.Sized(100f), new Vector2(180f, -120f));
        UiText message = kit.Body.AddParagraph("");
        SoundingButton buy = kit.AddActionButton("Buy", icon: "ui/coin");
        Pill gold = kit.Canvas.Transform.AddPill("ui/coin", UserInventory.Default.GoldVariable, hasPlus: true);
        // The gold display doubles as a button to the shop. Its trigger gets a context only in
        // OnShow, because that depends on the item on sale.
        SoundingButton shop = gold.Rect.Pin(Alignment.TopLeft, 195f, -84f).AsButton();
        InGameShopTrigger trigger = shop.SceneObject.AddComponent<InGameShopTrigger>();
        return kit.Finish<PowerUpPurchasePopUp>(p =>
        {
            p.m_headerText = kit.Title!;
            p.m_messageText = message;
            p.m_priceText = buy.Label!;
            p.m_iconImage = icon;
            p.m_inGameShopTrigger = trigger;
        });
    }

    public void OnEventReceived(ref TryBuyPowerUpEvent evt)
    {
        // Dropped here because OnShow reads the definition without a check for null.
        if (evt.Definition is null)
        {
            Log.Warning("PowerUpPurchasePopUp: Received TryBuyPowerUpEvent with null definition");
            return;
        }

        UIStateManager.BeginParameterWrite();
        UIStateManager.SetParameter(DefinitionKey, evt.Definition);
        EnterPopup();
    }

    /// <summary>Items on their way to the goals can win the level meanwhile.</summary>
    public void OnEventReceived(ref WinConditionsSatisfiedEvent evt) => ExitPopup();

    [PublicAPI]
    public void RequestInGameShop(ShopOpenContext context) => EventManager.Global.SendEvent(new InGameShopOpenRequestEvent(context));

    /// <summary>
    /// Listening lasts as long as the component is enabled, so each listener added here needs its
    /// counterpart in OnDisabled.
    /// </summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Global.AddListener<TryBuyPowerUpEvent>(this);
        EventManager.Global.AddListener<WinConditionsSatisfiedEvent>(this);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        EventManager.Global.RemoveListener<TryBuyPowerUpEvent>(this);
        EventManager.Global.RemoveListener<WinConditionsSatisfiedEvent>(this);
    }

    protected override void OnShow()
    {
        // Taken over into a field, as the update, the button and the exit all need it later than
        // the showing.
        m_definition = UIStateManager.GetParameter<PurchasableItemDefinition>(DefinitionKey)!;
        m_ownedBefore = m_definition.DataVariable.Value;
        m_didPurchase = false;
        (m_headerText.Text, m_messageText.Text) = (m_definition.Title, m_definition.Description);
        m_priceText.Text = LevelPopupParts.Digits(m_definition.Price);
        LevelPopupParts.Fit(m_iconImage, m_definition.Icon, IconSize);
        m_inGameShopTrigger.SetContext(m_definition.ShopOpenContext);
        m_definition.OnPopUpEnter();
        base.OnShow();

        // A quick hand still means what lies below: the tool's target on the board, or the booster's own button.
        ((SoundingButton)ActionButton!).AnswerSoon().Forget();
    }

    /// <summary>The shop that opens above may give what is on sale here.</summary>
    protected override void OnUpdate()
    {
        // Only a rise closes the popup: with 2 owned on opening, 2 or fewer keep it open and 5
        // close it.
        if (IsOpen && m_definition!.DataVariable.Value > m_ownedBefore)
            ExitPopup();
    }

    protected override void OnActionButtonClicked()
    {
        // Without enough gold nothing is taken or handed over. The shop is asked for with the
        // item's own context, and this popup stays open for another try.
        if (!GoldPurchase.CanPay(m_definition!.Price, m_definition.ShopOpenContext))
            return;
        GoldPurchase.Pay(m_definition.Price);
        m_definition.OnPurchase();
        // Comes after both the payment and OnPurchase, so for these goods the inventory is
        // recorded as it is after the purchase.
        GoldPurchase.Report(m_definition.Price, m_definition.AnalyticsType);
        // Set before ExitPopup, since OnExitCompleted passes it on to the definition.
        m_didPurchase = true;
        ExitPopup();
    }

    protected override void OnExitCompleted()
    {
        base.OnExitCompleted();
        // The definition is null if nothing has been offered yet, and then there is nobody to
        // tell.
        m_definition?.OnPopUpExit(m_didPurchase);
    }
}
