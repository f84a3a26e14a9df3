namespace Tallbrook.Economy;

/// <summary>What winning the level brings.</summary>
public record struct LevelRewardV2(LevelRewardType Type, int Count);
