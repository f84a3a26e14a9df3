using System.Text.Json;
using System.Text.Json.Serialization;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.LiveOps;

/// <summary>A time in which every destroyed item of one kind counts towards a chain of rewards.</summary>
public sealed class ZivavavEvent
{
    private const int IdLength = 5;

    private static readonly JsonSerializerOptions s_json = new() { IncludeFields = true };

    /// <summary>What players and the analytics call it.</summary>
    public string Name { get; set; } = "";

    public string Id { get; set; } = "";

    /// <summary>It comes again each week. The window must then lie between a Sunday and the next Saturday.</summary>
    public bool IsRecurring { get; set; }

    public UDateTime StartDate { get; set; } = new();

    public UDateTime EndDate { get; set; } = new();

    public ItemTemplateId TargetTemplate { get; set; }

    public List<ZivavavStep> Steps { get; set; } = [];

    /// <exception cref="JsonException">The text is no list of events, or one of them can't be played.</exception>
    public static List<ZivavavEvent> ParseList(string json)
    {
        List<ZivavavEvent> events = JsonSerializer.Deserialize<List<ZivavavEvent>>(json, s_json) ?? throw new JsonException("There is no list.");
        foreach (ZivavavEvent? definition in events)
        {
            if ((definition is null ? "is empty" : definition.FindFlaw()) is { } flaw)
                throw new JsonException($"The event \"{definition?.Name}\" {flaw}.");
        }

        return events;
    }

    public void GenerateNewId() => Id = RandomString.GenerateUpperCaseAlphaNumeric(IdLength);

    public void SetStartDateToNow() => StartDate = MainZivavavController.Now;

    public void SetEndDateToNow() => EndDate = MainZivavavController.Now;

    /// <summary>For a recurring event whose own dates have passed, this week's window, even if that is over too.</summary>
    public void GetEventDates(out DateTime start, out DateTime end)
    {
        WeeklyWindow window = new(StartDate, EndDate);
        (start, end) = IsRecurring ? window.At(MainZivavavController.Now, looksAtLastWeek: false) : window;
    }

    /// <summary>Works out where each step begins.</summary>
    public void Prepare()
    {
        for (int i = 0; i < Steps.Count; i++)
            Steps[i] = Steps[i] with { StartProgress = i == 0 ? 0 : Steps[i - 1].EndProgress };
    }

    private string? FindFlaw()
    {
        if (string.IsNullOrEmpty(Id) || StartDate is null || EndDate is null)
            return "lacks its id or its dates";
        if (Steps is not { Count: > 0 })
            return "has no steps";
        if (Steps.Exists(static step => step.TargetAmount < 1) || Steps.Sum(static step => (long)step.TargetAmount) > int.MaxValue / 2)
            return "has a target below 1 or beyond reach";
        bool paysAlways = Steps.TrueForAll(static step => step.Rewards is { Length: > 0 } && step.Rewards.All(static r => r.Amount > 0 && Enum.IsDefined(r.Type)));
        return paysAlways ? null : "has a step without proper rewards";
    }
}

/// <param name="StartProgress">The sum of the targets before it; see <see cref="ZivavavEvent.Prepare"/>.</param>
public record struct ZivavavStep(int TargetAmount, Reward[] Rewards, int StartProgress = 0)
{
    [JsonIgnore]
    public readonly int EndProgress => StartProgress + TargetAmount;
}
