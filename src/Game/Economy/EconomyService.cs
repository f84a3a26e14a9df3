using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>Makes the economy's managers that have no look. They are there from the start, whichever scenes come and go.</summary>
public sealed class EconomyService : Service<EconomyService>
{
    protected override void OnCreate()
    {
        base.OnCreate();
        LivesManager.CreateSingletonInstance();
        AnalyticsEventInventoryModifier.Initialize();
    }
}
