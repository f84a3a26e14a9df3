using System.Numerics;
using Tallbrook.Engine.Assets;

namespace Tallbrook.LiveOps;

public enum PremiumPassRewardType
{
    TeamGift,
    GoldenFrame,
    Shield,
    Lives,
}

/// <summary>One benefit of a running pass. Its points count from the middle of the view.</summary>
/// <param name="ShouldPlayMoveToTargetAnimation">Whether it makes room after the tap, by moving to its target point.</param>
[Designer]
public record struct CityPassPremiumRewardData(
    PremiumPassRewardType RewardType,
    bool IsDisabled,
    string Picture,
    string RewardDescription,
    bool ShouldPlayMoveToTargetAnimation,
    Vector2 StartPoint,
    Vector2 TargetPoint);
