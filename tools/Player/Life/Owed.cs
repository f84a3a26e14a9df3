/*
 * Gathers pending rewards from two places in the save: texts that begin like a JSON list of them,
 * and a pot kept as a JSON object under its own key.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;

namespace Tallbrook.Player;

/// <summary>Finds the rewards that the save notes as won and not paid yet.</summary>
public static class Owed
{
    private const string PotKey = "attack_unclaimed_rewards";
    private const string ListStart = "[{\"Type\":";

    public static List<Reward> Rewards
    {
        get
        {
            IEnumerable<string> lists = GlobalSave.CurrentFile.StringMap.Values.Where(static text => text.StartsWith(ListStart, StringComparison.Ordinal));
            JsonObject pot = JsonNode.Parse(GlobalSave.ReadString(PotKey) ?? "{}")!.AsObject();
            // The pot's values become one more list for the same parser; without a pot that list
            // is empty.
            return [.. lists.Append(JsonSerializer.Serialize(pot.Select(static kind => kind.Value))).SelectMany(static list => PendingRewards.FromJson(list)!)];
        }
    }
}
