using Tallbrook.Economy.Events;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>The reward of one day.</summary>
public class DailyRewardEntry : DataAsset
{
    /// <summary>Its place in the collection.</summary>
    public int RewardIndex { get; set; }

    [Designer]
    public string RewardVariableName { get; set; } = "";

    [Designer]
    public float RewardAmount { get; set; }

    [Designer]
    public Sprite? Icon { get; set; }

    private string ClaimedKey => $"DailyReward_{RewardIndex}";

    public bool IsClaimed() => Config.Get(ClaimedKey, false);

    /// <summary>Grants the reward unless it has been claimed.</summary>
    public void Claim()
    {
        if (IsClaimed())
            return;

        OnClaimed();
        Config.Set(ClaimedKey, true);
    }

    public void ResetState() => Config.Set(ClaimedKey, false);

    /// <summary>The amount as its tile shows it.</summary>
    public override string ToString() => $"x{(int)RewardAmount}";

    protected virtual void OnClaimed()
    {
        Variable variable = Variable.Get<Variable>(RewardVariableName);
        variable.AddValueAsObject(variable is IntVariable ? (object)(int)RewardAmount : RewardAmount);
    }
}

/// <summary>A reward whose amount is a number of seconds.</summary>
public class TimeDailyRewardEntry : DailyRewardEntry
{
    /// <summary>Whether the time has the sign of infinity before it.</summary>
    [Designer]
    public bool IsUnlimited { get; set; } = true;

    public override string ToString()
    {
        TimeSpan time = TimeSpan.FromSeconds(RewardAmount);
        return (IsUnlimited ? "∞" : "") + Part(time.Hours, 'h') + Part(time.Minutes, 'm') + Part(time.Seconds, 's');

        static string Part(int count, char unit) => count > 0 ? $"{count}{unit}" : "";
    }
}

public sealed class UnlimitedLivesDailyRewardEntry : TimeDailyRewardEntry
{
    /// <summary>Its picture has the sign already.</summary>
    protected override void OnLoaded() => IsUnlimited = false;

    protected override void OnClaimed() => EventManager.Global.SendEvent(new UnlimitedLivesStartEvent(RewardAmount));
}
