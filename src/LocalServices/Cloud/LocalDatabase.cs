/*
 * Answers reads and listeners of the realtime database from one JSON tree. Reads run as cloud
 * calls, one at a time under the cloud's lock. Listeners are looks that the cloud repeats after
 * each call that succeeds, so they compare the tree with what they told before.
 */
using System.Text.Json.Nodes;
using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

internal sealed class LocalDatabase(LocalCloud cloud, JsonTree tree) : IRealtimeDatabase
{
    public JsonTree Tree => tree;

    public Task<DataSnapshot> GetAsync(DatabaseReference reference) => cloud.Answer("database_get", () =>
    {
        KeyValuePair<string, JsonNode>[] children = Choose(reference);
        JsonNode? node = tree.Find(reference.Segments);
        // The object is cut down to the chosen children, so its text obeys the query's limit as
        // the separate list does.
        if (node is JsonObject)
            node = node.Pick(children.Select(static child => child.Key));
        return new DataSnapshot(node?.ToJsonString(), [.. children.Select(static child => child.Value.ToJsonString())]);
    });

    public IDisposable ListenToValue(DatabaseReference reference, Action<string?> onChanged)
    {
        string? told = "";
        return cloud.Watch(() =>
        {
            string? json = tree.Find(reference.Segments)?.ToJsonString();
            // A node that has been removed is told as null.
            if (json != told)
                onChanged(told = json);
        });
    }

    public IDisposable ListenToChildren(DatabaseReference reference, Action<string> onAdded)
    {
        HashSet<string> told = [];
        return cloud.Watch(() =>
        {
            foreach ((string key, JsonNode child) in Choose(reference))
            {
                // Keys stay in the set, so a child that leaves the choice and comes back isn't
                // told twice.
                if (told.Add(key))
                    onAdded(child.ToJsonString());
            }
        });
    }

    /// <summary>
    /// The sort is ascending and stable, and the limit keeps the end: values 5, 1, 3 with a limit
    /// of 2 give 3, 5. Without a child to order by, the tree's order stays.
    /// </summary>
    private KeyValuePair<string, JsonNode>[] Choose(DatabaseReference reference) =>
    [
        .. tree.Children(reference.Segments)
            .OrderBy(child => reference.OrderByChild is { } name ? (child.Value as JsonObject)?[name].AsNumber() : 0)
            .TakeLast(reference.LimitToLast),
    ];
}
