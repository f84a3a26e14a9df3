/*
 * Template builds a row and hands its icon, amount text and purchase button to the view through
 * the AddComponent callback. SetData then fills the row: the base class takes the item and the
 * expiry callback, and this class adds only the gold amount.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>A row with a pack of gold.</summary>
public sealed class ListShopItemView : BaseShopItemView
{
    public static readonly Template Template = new("shop_row", static root => root.AddComponent<ListShopItemView>(view =>
    {
        RectTransform rect = root.RectTransform;
        rect.SizeDelta = new Vector2(ShopFront.InnerWidth, 190f);
        rect.AddImage("shop/card_cream", Vector2.Zero, Vector2.Zero).Stretch();
        view.Icon = rect.AddIcon("ui/gold_small", 136f, new Vector2(-400f, 6f));
        view.m_amountText = rect.AddText("", TextLook.Number, new Vector2(-190f, 6f), 260f);
        view.PurchaseButton = rect.AddButton("", Hue.Green, Kit.SmallButton, new Vector2(350f, 4f));
    }), isRect: true);

    /// <summary>
    /// Set only by Template's callback, so SetData needs a row that was built from it.
    /// </summary>
    private UiText m_amountText = null!;

    public override void SetData(ShopItem item, Action<ShopItem> onExpired)
    {
        base.SetData(item, onExpired);
        m_amountText.SetText(item.GoldAmount);
    }
}
