using System.Text.Json;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Economy;

/// <summary>
/// Rewards that the player is owed, kept in the save under one key so that they outlive the program. Who takes a key of his own calls
/// <see cref="GrantAll"/> at the next start; those of the reward popup are paid then without him.
/// </summary>
public sealed class PendingRewards(string key)
{
    /// <summary>The list of the reward popup.</summary>
    public const string PopupKey = "NonCollectedRewardsJson";

    private static readonly JsonSerializerOptions s_json = new() { IncludeFields = true };

    /// <summary>The saved form: <c>[{"Type":0,"Amount":100}]</c>.</summary>
    public static string ToJson(IEnumerable<Reward> rewards) => JsonSerializer.Serialize(rewards, s_json);

    /// <exception cref="JsonException">The text is no such list.</exception>
    public static List<Reward>? FromJson(string json) => JsonSerializer.Deserialize<List<Reward>>(json, s_json);

    /// <summary>One entry for each kind, with the sum of its amounts, in the order in which the kinds first appear.</summary>
    public static List<Reward> Merge(IEnumerable<Reward> rewards) =>
        [.. rewards.GroupBy(reward => reward.Type, (type, equal) => new Reward(type, equal.Sum(reward => reward.Amount)))];

    /// <summary>Grants what the reward popup still owed when the program died.</summary>
    public static void SettleLastRun() => new PendingRewards(PopupKey).GrantAll();

    /// <summary>Puts the list on the disk, in one write with what the caller has marked as paid. An older list is granted with it.</summary>
    public void Save(IReadOnlyCollection<Reward> rewards) => GlobalSave.SaveTogether(() =>
    {
        GrantAll();
        Keep(rewards);
    });

    /// <summary>Takes a reward off the list, which may hold it in parts. Called right before its grant, both reach the disk together.</summary>
    public void StrikeOff(Reward reward) =>
        Keep([.. Merge([.. Read() ?? [], reward with { Amount = -reward.Amount }]).Where(static rest => rest.Amount > 0)]);

    public void Delete()
    {
        Config.Delete(key);
        GlobalSave.SaveToDisk();
    }

    /// <summary>Grants what is stored, if anything, and deletes it in the same write.</summary>
    public void GrantAll()
    {
        if (Read() is not { } owed)
            return;

        GlobalSave.SaveTogether(() =>
        {
            RewardService.Instance.GiveRewards(owed);
            Config.Delete(key);
        });
    }

    private void Keep(IReadOnlyCollection<Reward> owed)
    {
        if (owed.Count > 0)
            Config.Set(key, ToJson(owed));
        else
            Config.Delete(key);
    }

    private List<Reward>? Read()
    {
        if (Config.Get<string>(key) is not { } json)
            return null;

        try
        {
            return FromJson(json);
        }
        catch (JsonException exception)
        {
            Log.Exception(new InvalidDataException($"The rewards saved as {key} can't be read: {json}", exception));
            Delete();
            return null;
        }
    }
}
