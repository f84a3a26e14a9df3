using System.Text.Json;
using System.Text.Json.Serialization;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Platform;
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

    /// <summary>Reads a list of events. Those that can't be played are reported and left out.</summary>
    /// <exception cref="JsonException">The text is no list, or nothing in it can be played.</exception>
    public static List<ZivavavEvent> ParseList(string json)
    {
        List<JsonElement> entries = JsonSerializer.Deserialize<List<JsonElement>>(json) ?? throw new JsonException("There is no list.");
        List<ZivavavEvent> events = [];
        List<string> flaws = [];
        foreach (JsonElement entry in entries)
        {
            try
            {
                events.Add(Parse(entry));
            }
            catch (JsonException exception)
            {
                flaws.Add(exception.Message);
            }
        }

        if (events.Count == 0 && flaws.Count > 0)
            throw new JsonException(string.Join(' ', flaws));
        flaws.ForEach(static flaw => EngineLog.Error($"An event is left out: {flaw}"));
        return events;
    }

    [PublicAPI]
    public void GenerateNewId() => Id = RandomString.GenerateUpperCaseAlphaNumeric(IdLength);

    [PublicAPI]
    public void SetStartDateToNow() => StartDate = MainZivavavController.Now;

    [PublicAPI]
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

    private static ZivavavEvent Parse(JsonElement entry)
    {
        ZivavavEvent definition = entry.Deserialize<ZivavavEvent>(s_json) ?? throw new JsonException("It is empty.");
        return definition.FindFlaw() is { } flaw ? throw new JsonException($"\"{definition.Name}\" {flaw}.") : definition;
    }

    private string? FindFlaw()
    {
        if (string.IsNullOrEmpty(Id) || StartDate is null || EndDate is null)
            return "lacks its id or its dates";
        if (Steps is not { Count: > 0 })
            return "has no steps";
        if (Steps.Exists(static step => step.TargetAmount < 1) || Steps.Sum(static step => (long)step.TargetAmount) > int.MaxValue / 2)
            return "has a target below 1 or beyond reach";
        bool paysProperly = Steps.TrueForAll(static step => step.Rewards.All(static r => r.Amount > 0 && Enum.IsDefined(r.Type)));
        return paysProperly ? null : "has a step with an improper reward";
    }
}

/// <param name="StartProgress">The sum of the targets before it; see <see cref="ZivavavEvent.Prepare"/>.</param>
public record struct ZivavavStep(int TargetAmount, Reward[] Rewards, int StartProgress = 0)
{
    /// <summary>None for a step that only leads to the next.</summary>
    public Reward[] Rewards { readonly get => field ?? []; init; } = Rewards;

    [JsonIgnore]
    public readonly int EndProgress => StartProgress + TargetAmount;
}
