/*
 * Copies twelve of the inventory's counters into an analytics event, each as a numeric parameter
 * with the value it has at the time of the call.
 */
using Tallbrook.Analytics;

namespace Tallbrook.Economy;

public static class InventoryExtensions
{
    /// <summary>
    /// The getter of a counter that failed to load throws here, and the parameters after it are not
    /// added.
    /// </summary>
    public static void AddToAnalyticsEvent(this UserInventory inventory, AnalyticsEvent evt)
    {
        Add("user_gold", inventory.Gold);
        Add("user_tickets", inventory.Ticket);
        Add("user_lives", inventory.Lives);
        Add("user_level", inventory.MaxReachedLevelValue);
        Add("user_plb_1", inventory.PreLevelBooster1);
        Add("user_plb_2", inventory.PreLevelBooster2);
        Add("user_plb_3", inventory.PreLevelBooster3);
        Add("user_powerup_1", inventory.PowerUp1);
        Add("user_powerup_2", inventory.PowerUp2);
        Add("user_powerup_3", inventory.PowerUp3);
        Add("user_powerup_4", inventory.PowerUp4);
        Add("user_powerup_5", inventory.PowerUp5);

        void Add(string key, long value) => evt.AddParameter(new EventParameter(key, value));
    }
}
