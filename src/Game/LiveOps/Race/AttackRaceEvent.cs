using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;

namespace Tallbrook.LiveOps;

/// <summary>The rivals, the prizes and the calendar of the race. Its times are local.</summary>
public sealed class AttackRaceEvent : DataAsset
{
    [Designer]
    public UserBehaviourCollection UserBehaviourCollection { get; set; } = null!;

    /// <summary>Of the ranks, from the first.</summary>
    [Designer]
    public TournamentRewardSet[] Rewards { get; set; } = [];

    public UDateTime StartDate { get; set; } = new();

    public UDateTime EndDate { get; set; } = new();

    [Designer]
    public string StartDateText
    {
        get => StartDate.ToString();
        set => StartDate.Read(value);
    }

    [Designer]
    public string EndDateText
    {
        get => EndDate.ToString();
        set => EndDate.Read(value);
    }

    /// <summary>Once its own dates have passed, the race comes again each week.</summary>
    public WeeklyWindow GetWindow(DateTime moment) => new WeeklyWindow(StartDate, EndDate).At(moment, looksAtLastWeek: true);

    public void GetDates(out DateTime start, out DateTime end) => (start, end) = GetWindow(AttackRaceManager.Now);

    [PublicAPI]
    public void SetStartDateToNow() => StartDate = AttackRaceManager.Now;

    [PublicAPI]
    public void SetEndDateToNow() => EndDate = AttackRaceManager.Now;
}
