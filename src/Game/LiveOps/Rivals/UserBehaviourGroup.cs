using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.LiveOps;

/// <summary>One way in which simulated rivals get on.</summary>
public sealed class UserBehaviourGroup : DataAsset
{
    private const int IdLength = 6;

    /// <summary>Saved with each of its rivals.</summary>
    [Designer]
    public string Id { get; set; } = "";

    /// <summary>Without it, <see cref="WhenAboveUser"/> holds wherever a rival stands.</summary>
    [Designer]
    public bool UseMultipleBehaviour { get; set; }

    [Designer]
    public bool UseMultiplier { get; set; }

    /// <summary>What a rival seems to gain in a day while the player does nothing.</summary>
    [Designer]
    public int MaxIdleDailyProgression { get; set; }

    /// <summary>Also for a rival who is level with the player.</summary>
    [Designer]
    public LevelProgressionData[] WhenAboveUser { get; set; } = [];

    [Designer]
    public LevelProgressionData[] WhenBelowUser { get; set; } = [];

    [Designer]
    public MultiplierData[] LevelProgressionMultiplier { get; set; } = [];

    /// <summary>Whether it has an id and draws by sensible weights. An empty table is one without gains.</summary>
    public bool IsSound => !string.IsNullOrEmpty(Id) && HasWeights(WhenAboveUser) && (!UseMultipleBehaviour || HasWeights(WhenBelowUser))
        && (!UseMultiplier || LevelProgressionMultiplier is not null);

    [PublicAPI]
    public void GenerateId() => Id = RandomString.GenerateAlphaNumeric(IdLength);

    public int GetRandomProgression(bool isAboveUser) =>
        GetRandomProgressionData(isAboveUser || !UseMultipleBehaviour ? WhenAboveUser : WhenBelowUser).Level * (UseMultiplier ? GetMultiplier() : 1);

    /// <summary>A table without weights gains nothing.</summary>
    public LevelProgressionData GetRandomProgressionData(LevelProgressionData[] table) => Pick(table, static row => row.Weight) ?? default;

    public int GetMultiplier() => Pick(LevelProgressionMultiplier, static row => row.Weight)?.Multiplier ?? 1;

    /// <summary>Grows with the clock until the event ends.</summary>
    public int GetIdleProgression(DateTime startTime, DateTime eventEndTime)
    {
        if (MaxIdleDailyProgression == 0)
            return 0;
        DateTime now = EngineHost.Current.Clock.LocalNow;
        double hours = ((now > eventEndTime ? eventEndTime : now) - startTime).TotalHours;
        return (int)MathF.Round((float)(hours / (24f / MaxIdleDailyProgression)));
    }

    protected override void OnLoaded()
    {
        // An id made up here would be another one at the next start, and the saved rivals would stand still.
        if (!IsSound)
            Log.Error($"A group of rivals in {Name} lacks its id or its weights.", this);
    }

    private static bool HasWeights(LevelProgressionData[]? table) =>
        table is [] || (table?.All(static row => row.Weight >= 0f) == true && table.Any(static row => row.Weight > 0f));

    private static T? Pick<T>(T[] table, Func<T, float> getWeight)
        where T : unmanaged
    {
        if (!(table.Sum(getWeight) > 0f))
            return null;
        using UList<T> rows = new(table, Allocator.Temp);
        return rows.WeightedRandom(getWeight);
    }
}

/// <param name="Level">The gain.</param>
[Designer]
public record struct LevelProgressionData(int Level, float Weight);

[Designer]
public record struct MultiplierData(int Multiplier, float Weight);
