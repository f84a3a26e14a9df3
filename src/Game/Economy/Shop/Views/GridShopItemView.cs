/*
 * Shows a single amount of gold on a tile with a picture and a purchase button. The template
 * builds the controls once per instance, and SetData then fills them from the item, leaving price,
 * icon, visibility and purchase to the base class.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>A tile with a pack of gold.</summary>
public sealed class GridShopItemView : BaseShopItemView
{
    public static readonly Template Template = new("shop_tile", static root => root.AddComponent<GridShopItemView>(view =>
    {
        RectTransform rect = root.RectTransform;
        rect.SizeDelta = new Vector2(332f, 440f);
        rect.AddImage("shop/card_cream", Vector2.Zero, Vector2.Zero).Stretch();
        view.Icon = rect.AddIcon("ui/gold_small", 190f, new Vector2(0f, 96f));
        view.m_amountText = rect.AddText("", TextLook.Number, new Vector2(0f, -32f), 280f);
        // The label is empty until the base class writes the price or "Free" into it.
        view.PurchaseButton = rect.AddButton("", Hue.Green, Kit.SmallButton, new Vector2(0f, -130f));
    }), isRect: true);

    private UiText m_amountText = null!;

    public override void SetData(ShopItem item, Action<ShopItem> onExpired)
    {
        base.SetData(item, onExpired);
        m_amountText.SetText(item.GoldAmount);
    }
}
