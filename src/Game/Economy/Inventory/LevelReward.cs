using Tallbrook.Engine.Assets;

namespace Tallbrook.Economy;

/// <summary>A reward as the designer's form of a level lists it.</summary>
[Designer]
public record struct LevelReward(LevelRewardType Type, int Count);
