using Tallbrook.Engine.Assets;

namespace Tallbrook.LiveOps;

/// <summary>Which pass is played, from when, and what its end says.</summary>
[Designer]
public sealed class CityPassSettings : DataAsset
{
    public CityPassEvent? CityPassEvent { get; set; }

    /// <summary>Levels above it earn points. The setting "citypass_start_level" goes before it.</summary>
    public int StartLevelThreshold { get; set; } = 20;

    public string HeaderText { get; set; } = "City Pass Rewards";

    public string InfoText { get; set; } = "Here are your unclaimed rewards!";
}
