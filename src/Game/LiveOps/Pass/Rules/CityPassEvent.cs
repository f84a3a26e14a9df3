using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>The season pass: its steps, the bank after the last of them, and the calendar by which it recurs.</summary>
public sealed class CityPassEvent : DataAsset
{
    /// <summary>As many as the reward shows have places for.</summary>
    public const int MostRewardsInColumn = 6;

    private const int IdLength = 5;

    [Designer]
    public string EventId { get; set; } = "";

    [Designer]
    public string EventName { get; set; } = "";

    [Designer]
    public CityPassTierVisualSet DefaultTierVisualSet { get; set; } = null!;

    [Designer]
    public CityPassTierVisualSet PremiumTierVisualSet { get; set; } = null!;

    [Designer]
    public CityPassStep[] Steps { get; set; } = [];

    [Designer]
    public int BankRewardAmount { get; set; } = 3000;

    /// <summary>What the bank gains with each of its steps.</summary>
    [Designer]
    public int BankRewardInterval { get; set; } = 100;

    [Designer]
    public int DurationInDays { get; set; }

    /// <summary>When the first window opens, in UTC.</summary>
    public UDateTime StartDate { get; set; } = new();

    [Designer]
    public string StartDateText
    {
        get => StartDate.ToString();
        set => StartDate.Read(value);
    }

    /// <summary>The window that contains now; before the start date, the next one.</summary>
    public void GetDates(out DateTime start, out DateTime end)
    {
        DateTime now = CityPassUtility.Now;
        TimeSpan duration = TimeSpan.FromDays(DurationInDays);
        TimeSpan elapsed = now - StartDate.DateTime;
        TimeSpan offset = new(elapsed.Ticks % duration.Ticks);
        start = now - offset;
        end = start + duration;
        Log.Message(
            $"Start Date: {start}, End Date: {end}\nCurrent Date: {now}\nDifference: {elapsed.TotalDays}\nMod: {offset.TotalDays}\n" +
            $"Days to next: {(duration - offset).TotalDays}\nRecurrent Event Start: {start}\nRecurrent Event End: {end}\n");
    }

    public bool CanStart()
    {
        // From the start date on, one window follows the other without a gap.
        if (CityPassUtility.Now >= StartDate.DateTime)
            return true;

        Log.Message("Event has not started yet");
        return false;
    }

    [PublicAPI]
    public void GenerateEventId() => EventId = RandomString.GenerateUpperCaseAlphaNumeric(IdLength);

    [PublicAPI]
    public void SetStartDateToNow() => StartDate = EngineHost.Current.Clock.LocalNow;

    [PublicAPI]
    public void SetStartDateToUtcNow() => StartDate = CityPassUtility.Now;

    protected override void OnLoaded()
    {
        if (DurationInDays < 1 || BankRewardInterval < 1 || Steps.Length == 0 || !Array.TrueForAll(Steps, IsPlayable))
        {
            throw new InvalidDataException(
                $"The pass {EventName} needs a duration, a bank interval and steps "
                + $"with points and 1 to {MostRewardsInColumn} rewards in each column.");
        }
    }

    private static bool IsPlayable(CityPassStep step) => step.RequiredProgress > 0
        && step.Reward is
        {
            RegularRewards.Length: > 0 and <= MostRewardsInColumn,
            PremiumRewards.Length: > 0 and <= MostRewardsInColumn,
        };
}
