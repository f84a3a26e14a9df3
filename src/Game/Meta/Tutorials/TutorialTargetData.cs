using Tallbrook.Engine.Assets;

namespace Tallbrook.Meta;

/// <summary>An opponent whose town is fixed by the designer.</summary>
public sealed class TutorialTargetData : DataAsset
{
    [Designer]
    public OpponentData Opponent { get; set; }

    [Designer]
    public List<RewardData> Rewards { get; set; } = [];
}

/// <summary>The opponents of the tutorials' attacks.</summary>
public sealed class MetaTutorialData : DataAsset
{
    [Designer]
    public TutorialTargetData[] Targets { get; set; } = [];
}
