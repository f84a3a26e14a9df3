using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.Screens;

/// <summary>How a kind of a level's reward is shown and paid.</summary>
[Designer]
public sealed class RewardData
{
    public LevelRewardType Type { get; set; }

    public Sprite? Icon { get; set; }

    public float IconScale { get; set; } = 1f;

    /// <summary>Receives the reward.</summary>
    public IntVariable? DataVariable { get; set; }

    /// <summary>Adds up what the home screen has yet to show.</summary>
    public IntVariable? EarnedVariable { get; set; }

    /// <summary>Paid, but never shown.</summary>
    public bool IgnoreVisual { get; set; }

    /// <summary>Hides it while the league runs.</summary>
    public bool OnlyVisibleInCaptainsLeague { get; set; }

    public bool IgnoreMultipliers { get; set; }

    /// <summary>Keeps the counter within the limits of its variable.</summary>
    public bool ClampValue { get; set; }

    /// <summary>It is shown to players who have come beyond this level.</summary>
    public int VisualStartLevel { get; set; }

    public bool CanIgnoreVisual(bool captainsLeagueActive) => IgnoreVisual || (OnlyVisibleInCaptainsLeague && captainsLeagueActive);

    public void Grant(int count, int multiplier)
    {
        int amount = IgnoreMultipliers ? count : count * multiplier;
        if (DataVariable is { } counter)
            counter.Value = ClampValue ? Math.Clamp(counter.Value + amount, counter.Min, counter.Max) : counter.Value + amount;
        EarnedVariable?.Add(amount);
    }
}

public sealed class LevelRewardKinds : DataAsset
{
    private static readonly RewardData s_unknown = new();

    [Designer]
    private RewardData[] m_kinds = [];

    public static LevelRewardKinds Instance => EngineHost.Current.Assets.Get<LevelRewardKinds>("screens/level_rewards");

    /// <summary>A kind that isn't listed is paid to nobody.</summary>
    public RewardData this[LevelRewardType type] => Array.Find(m_kinds, kind => kind.Type == type) ?? s_unknown;
}
