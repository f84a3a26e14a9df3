using Tallbrook.Analytics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>Lets every analytics event say what the player owned when it was sent.</summary>
public static class AnalyticsEventInventoryModifier
{
    private static bool s_isInitialized;

    /// <summary>Only the first call of a run does anything.</summary>
    public static void Initialize()
    {
        if (s_isInitialized)
            return;

        s_isInitialized = true;
        NorbelAnalytics.OnBeforeSendEvent += OnBeforeSendEvent;
        StaticLifetimeUtility.RegisterDisposeCallback(static () =>
        {
            s_isInitialized = false;
            NorbelAnalytics.OnBeforeSendEvent -= OnBeforeSendEvent;
        });
    }

    private static void OnBeforeSendEvent(AnalyticsEvent evt)
    {
        try
        {
            UserInventory.Default.AddToAnalyticsEvent(evt);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("Error adding inventory to analytics event", exception));
        }
    }
}
