using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps;

namespace Tallbrook.App;

/// <summary>Makes the economy's managers that have no look. They are there from the start, whichever scenes come and go.</summary>
public sealed class EconomyService : Service<EconomyService>
{
    protected override void OnCreate()
    {
        base.OnCreate();

        UserInventory.Default.Repair();
        // Lives catch up with the time away in the first frame, and would be cut to the usual maximum.
        CityPassManager.SetInventoryMax(CityPassUtility.IsEventStarted());
        LivesManager.CreateSingletonInstance();
        AnalyticsEventInventoryModifier.Initialize();
    }
}
