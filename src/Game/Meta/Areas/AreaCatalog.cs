using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Meta;

/// <summary>All areas of the town.</summary>
public sealed class AreaCatalog : DataAsset
{
    public static AreaCatalog Default => EngineHost.Current.Assets.Get<AreaCatalog>("areas/catalog");

    /// <summary>In the order of play.</summary>
    [Designer]
    public City[] Cities { get; private set; } = [];

    /// <summary>Those that opponents live in. All their buildings can be demolished.</summary>
    [Designer]
    public City[] AttackableCities { get; private set; } = [];

    /// <summary>The first area, if the save names none that exists.</summary>
    public City CurrentCity => Array.Find(Cities, city => city.IsCurrent) ?? Cities[0];

    /// <summary>The first other area that is not complete, or else the last.</summary>
    public City NextCity => Array.Find(Cities, city => !city.IsCurrent && !city.GetProgress().IsCompleted) ?? Cities[^1];

    public City? GetCity(string cityName) => Array.Find(Cities, city => city.Name == cityName);
}
