using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Meta;

/// <summary>The town's tutorials, and the buildings that they work on.</summary>
[Designer]
public sealed class MetaTutorialList : DataAsset
{
    public static MetaTutorialList Default => EngineHost.Current.Assets.Get<MetaTutorialList>("attacks/tutorials");

    /// <summary>Those that are due together play in this order.</summary>
    public BuildingTutorialBase[] Tutorials { get; set; } = [];

    public City TargetCity { get; set; } = null!;

    /// <summary>The names of buildings in that area.</summary>
    public string[] TargetBuildings { get; set; } = [];
}
