using Tallbrook.Framework.Core;

namespace Tallbrook.Meta;

/// <summary>A building of the player's own town. Every change is saved at once.</summary>
public sealed class ConfigDataSource(BuildingDetails buildingDetails) : BuildingDataSource(buildingDetails)
{
    /// <summary>Also mends all other buildings of the area.</summary>
    public void ResetAllProgress()
    {
        Config.Delete(GetLevelKey());
        Config.Delete(GetDemolishStateKey());
        GlobalSave.SaveToDisk();
    }

    protected override int Read(string key) => Config.Get<int>(key);

    protected override void Write(string key, int value)
    {
        Config.Set(key, value);
        GlobalSave.SaveToDisk();
    }
}
