/*
 * Holds the data of one tournament, either parsed from JSON or loaded as an asset. Both ways run
 * through FindFlaw, but Parse throws on a flaw while OnLoaded only logs it. The step getters rely
 * on a ladder with at least one step, which is among the things FindFlaw demands.
 */
using System.Text.Json;
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.LiveOps;

/// <summary>The definition of a tournament: rivals, rewards, and when one may begin.</summary>
[Designer]
public sealed class WorldTournamentEvent : DataAsset
{
    private const int MostRivals = 200;
    /// <summary>
    /// 8784 hours, the length of a leap year.
    /// </summary>
    private const int MostHours = 24 * 366;

    /// <summary>
    /// The serializer skips public fields by default, and would leave those of the nested types
    /// unset.
    /// </summary>
    private static readonly JsonSerializerOptions s_json = new() { IncludeFields = true };

    public UserBehaviourCollection UserBehaviourCollection { get; set; } = null!;

    /// <summary>For the ranks from the first on; the others earn nothing.</summary>
    public TournamentRewardSet[] EndRewards { get; set; } = [];

    public WorldTournamentRewardStep[] ProgressRewards { get; set; } = [];

    public UDateTime StartDate { get; set; } = new();

    /// <summary>The last moment at which one may begin. It then runs its full time.</summary>
    public UDateTime EndDate { get; set; } = new();

    public int DurationInHours { get; set; } = 24;

    /// <exception cref="JsonException">The text is no definition, or one that can't be played.</exception>
    public static WorldTournamentEvent Parse(string json)
    {
        // The JSON text "null" is valid and deserializes to null, so it needs its own refusal.
        WorldTournamentEvent definition = JsonSerializer.Deserialize<WorldTournamentEvent>(json, s_json) ?? throw new JsonException("It is empty.");
        return definition.FindFlaw() is { } flaw ? throw new JsonException($"It {flaw}.") : definition;
    }

    /// <summary>An index outside the ladder gives its nearest end.</summary>
    public WorldTournamentRewardStep GetCurrentStep(int index) => ProgressRewards[Math.Clamp(index, 0, ProgressRewards.Length - 1)];

    [PublicAPI]
    public WorldTournamentRewardStep GetLastStep() => ProgressRewards[^1];

    /// <summary>
    /// The start itself counts, the end does not. The player's level is not looked at.
    /// </summary>
    [PublicAPI]
    public bool CanStart(DateTime time) => time >= StartDate && time < EndDate;

    [PublicAPI]
    public void SetStartToNow() => StartDate = WorldTournamentService.Now;

    [PublicAPI]
    public void SetEndToNow() => EndDate = WorldTournamentService.Now;

    [PublicAPI]
    public void Set24() => DurationInHours = 24;

    [PublicAPI]
    public void Set48() => DurationInHours = 48;

    [PublicAPI]
    public void Set72() => DurationInHours = 72;

    [PublicAPI]
    public void Set96() => DurationInHours = 96;

    protected override void OnLoaded()
    {
        if (FindFlaw() is { } flaw)
            Log.Error($"The tournament {Name} {flaw}.", this);
    }

    /// <summary>
    /// An empty array passes, since All is true for it; a step therefore checks its length
    /// separately. IsDefined refuses numbers that JSON can put into the enum without a matching
    /// member.
    /// </summary>
    private static bool AreProper(Reward[]? rewards) => rewards is not null && rewards.All(static reward => reward.Amount > 0 && Enum.IsDefined(reward.Type));

    /// <summary>
    /// Gives null for a sound definition, else the rest of a sentence that the callers begin. Nulls
    /// are checked even where the types forbid them, because JSON can write them.
    /// </summary>
    private string? FindFlaw()
    {
        if (StartDate is null || EndDate is null || DurationInHours is < 1 or > MostHours)
            return "lacks its dates or a sensible duration";
        if (ProgressRewards is not { Length: > 0 })
            return "has no steps";
        if (!ProgressRewards.All(static step => step is { Required: > 0, Rewards.Length: > 0 } && AreProper(step.Rewards)))
            return "has a step that needs no cups or lacks proper rewards";
        // No ranks at all is allowed, but a null entry is not.
        if (EndRewards is null || !EndRewards.All(static rank => AreProper(rank?.Rewards)))
            return "has a rank without proper rewards";
        // Summed as long, because an int Sum throws on overflow: two groups of 2,000,000,000 give
        // 4,000,000,000 here and are refused as too many.
        if (UserBehaviourCollection?.UserBehaviourGroups is not { } groups || groups.Sum(static entry => (long)entry.CountInGroup) is < 1 or > MostRivals)
            return "has no rivals, or too many";
        // The sum alone would let a negative count through: 5 and -2 make 3, which is within the
        // limits.
        return groups.All(static entry => entry is { CountInGroup: >= 0, UserBehaviourGroup.IsSound: true })
            ? null
            : "has a group of rivals without an id or without weights";
    }
}

/// <param name="Required">The cups that fill it.</param>
[Designer]
public record struct WorldTournamentRewardStep(int Required, Reward[] Rewards);
