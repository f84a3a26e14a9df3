using System.Text.Json;
using JetBrains.Annotations;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Economy;

/// <summary>
/// Rewards that the player is owed, kept in the save under one key so that they outlive the program. Who takes a key of his own calls
/// <see cref="TryGrantAll"/> at the next start; those of the reward popup and of <see cref="GrantNow"/> are paid then without him.
/// </summary>
public sealed class PendingRewards(string key)
{
    /// <summary>The list of the reward popup.</summary>
    public const string PopupKey = "NonCollectedRewardsJson";

    private const string GrantNowKey = "owed_rewards";

    private static readonly JsonSerializerOptions s_json = new() { IncludeFields = true };

    private bool m_isPaid;

    [PublicAPI]
    public bool Exists => Config.Exists(key);

    /// <summary>The saved form: <c>[{"Type":0,"Amount":100}]</c>.</summary>
    public static string ToJson(IEnumerable<Reward> rewards) => JsonSerializer.Serialize(rewards, s_json);

    /// <exception cref="JsonException">The text is no such list.</exception>
    public static List<Reward>? FromJson(string json) => JsonSerializer.Deserialize<List<Reward>>(json, s_json);

    /// <summary>One entry for each kind, with the sum of its amounts, in the order in which the kinds first appear.</summary>
    public static List<Reward> Merge(IEnumerable<Reward> rewards) =>
        [.. rewards.GroupBy(reward => reward.Type, (type, equal) => new Reward(type, equal.Sum(reward => reward.Amount)))];

    /// <summary>Grants rewards inside this call, for a player who doesn't wait for a show.</summary>
    /// <param name="markPaid">Reaches the disk in one write with the list.</param>
    public static void GrantNow(IEnumerable<Reward> rewards, Action markPaid)
    {
        PendingRewards pending = new(GrantNowKey);

        // An older list goes first, or its writes would store the mark without the new one.
        pending.TryGrantAll();
        markPaid();
        pending.Save(rewards);
        pending.TryGrantAll();
    }

    /// <summary>Grants what the program still owed when it died, in a reward popup or in <see cref="GrantNow"/>.</summary>
    public static void SettleLastRun()
    {
        new PendingRewards(PopupKey).TryGrantAll();
        new PendingRewards(GrantNowKey).TryGrantAll();
    }

    /// <summary>Puts the list on the disk. What is still owed from an earlier one is granted first.</summary>
    public void Save(IEnumerable<Reward> rewards)
    {
        if (!m_isPaid)
            TryGrantAll();

        m_isPaid = false;
        Config.Set(key, ToJson(rewards));
        GlobalSave.SaveToDisk();
    }

    /// <summary>Takes one reward off the list. Called right before its grant, both reach the disk together.</summary>
    public void StrikeOff(Reward reward)
    {
        if (Read() is { } owed && owed.Remove(reward))
            Config.Set(key, ToJson(owed));
    }

    /// <summary>Says that the stored list has been granted: the next one simply takes its place.</summary>
    public void MarkPaid() => m_isPaid = true;

    /// <summary>Deletes the list that was marked as paid, unless a newer one has taken its place.</summary>
    public void DeletePaid()
    {
        if (m_isPaid)
            Delete();
    }

    public void Delete()
    {
        m_isPaid = false;
        Config.Delete(key);
        GlobalSave.SaveToDisk();
    }

    /// <summary>Grants what is stored and deletes it. If the program dies meanwhile, exactly the rest stays owed.</summary>
    /// <returns>Whether there was a list.</returns>
    public bool TryGrantAll()
    {
        if (Read() is not { } owed)
            return false;

        foreach (Reward reward in owed)
        {
            StrikeOff(reward);
            RewardService.Instance.GiveReward(reward.Type, reward.Amount);
        }

        Delete();
        return true;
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
