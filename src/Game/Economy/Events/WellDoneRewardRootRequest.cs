using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>Asks the result screen where it shows a reward.</summary>
public struct WellDoneRewardRootRequest(LevelRewardType rewardType) : IEvent
{
    public bool IsConsumed { get; set; }

    public LevelRewardType RewardType { get; } = rewardType;

    public Transform? Root { get; set; }

    public IText? RootText { get; set; }
}
