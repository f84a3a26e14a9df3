using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Screens;

internal static class GoldPurchase
{
    /// <summary>Takes the gold, or opens the shop if there isn't enough.</summary>
    /// <param name="type">Names the goods in the record of the spending.</param>
    public static bool TryPay(int price, string type, ShopOpenContext shopContext)
    {
        IntVariable gold = UserInventory.Default.GoldVariable;
        if (gold.Value < price)
        {
            EventManager.Global.SendEvent(new InGameShopOpenRequestEvent(shopContext));
            return false;
        }

        gold.Value -= price;
        NorbelAnalytics.SendEvent(new SpendingAnalyticsEvent { type = type, coins_spent = price }, save: true);
        return true;
    }
}
