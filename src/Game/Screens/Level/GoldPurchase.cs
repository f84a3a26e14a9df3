using Tallbrook.Analytics;
using Tallbrook.Board.Analytics;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Screens;

internal static class GoldPurchase
{
    /// <summary>Whether the player has the gold. If not, the shop opens.</summary>
    public static bool CanPay(int price, ShopOpenContext shopContext)
    {
        if (UserInventory.Default.Gold >= price)
            return true;
        EventManager.Global.SendEvent(new InGameShopOpenRequestEvent(shopContext));
        return false;
    }

    public static void Pay(int price) => UserInventory.Default.GoldVariable.Value -= price;

    /// <summary>Records the spending, with the inventory as it is now. Whether that is before the purchase or after it differs by the goods.</summary>
    /// <param name="type">Names the goods.</param>
    public static void Report(int price, string type) =>
        NorbelAnalytics.SendEvent(new SpendingAnalyticsEvent { type = type, coins_spent = price }, save: true);
}
