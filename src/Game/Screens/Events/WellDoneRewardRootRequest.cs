using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;

namespace Tallbrook.Screens.Events;

/// <summary>Asks the result screen where it shows a reward.</summary>
public struct WellDoneRewardRootRequest(LevelRewardType rewardType) : IEvent
{
    public bool IsConsumed { get; set; }

    public LevelRewardType RewardType { get; } = rewardType;

    public Transform? Root { get; set; }

    public IText? RootText { get; set; }
}
