/*
 * Records what happens in a team: chat messages, notifications and requests for resources. Post
 * completes an entry with its type, time and id, and Store writes it under that id to both the
 * database tree and the documents tree. ShowTimeline and SendResource read it back from the
 * database. A gift changes its request in place by storing it again under the same id.
 */
using System.Text.Json.Nodes;

namespace Tallbrook.LocalServices;

internal sealed partial class LocalFunctions
{
    private const string Timelines = "team_timelines";
    private const string Events = "events";
    private const string ResourceRequest = "resource_request";
    private const int RequestedAmount = 5;
    private const int LongestMessage = 500;

    private static string TimelineCollection(string teamId) => $"teams/{teamId}/timeline";

    /// <summary>
    /// Events at exactly afterMs are left out, so a caller can pass the time of the last event he
    /// has. Entries are cloned because the stored ones already have a parent.
    /// </summary>
    private JsonObject ShowTimeline(string teamId, long afterMs) => new()
    {
        [Events] = new JsonObject(database.Tree.Children(Timelines, teamId, Events)
            .Where(entry => entry.Value["timestamp"].AsNumber() > afterMs)
            .Select(static entry => KeyValuePair.Create(entry.Key, (JsonNode?)entry.Value.DeepClone()))),
    };

    private JsonObject SendMessage(string uid, string message)
    {
        string teamId = IdOf(OwnTeam(uid));
        Demand(message.Length is > 0 and <= LongestMessage, "invalid_argument", "The message is empty or too long.");
        Post(teamId, "chat", ProfileOf(uid).Pick("uid", "username").With("message", message));
        return ShowTeam(teamId);
    }

    private JsonNode? RequestResource(string uid, string type)
    {
        Demand(type is "life" or "currency", "invalid_argument", "There is no such resource.");
        // Starts with nothing given and no givers. SendResource counts given_amount up to
        // requested_amount and enters the givers in shared_users.
        Post(IdOf(OwnTeam(uid)), ResourceRequest, ProfileOf(uid).Pick("uid", "username").With("resource_type", type)
            .With("requested_amount", RequestedAmount).With("send_amount", 1).With("given_amount", 0).With("shared_users", new JsonObject()));
        return null;
    }

    private JsonNode? SendResource(string uid, string requestId)
    {
        string teamId = IdOf(OwnTeam(uid));
        // Works on a copy, so a refusal leaves the stored request untouched, and Store gets a node
        // without a parent.
        JsonObject? request = database.Tree.Find(Timelines, teamId, Events, requestId)?.DeepClone() as JsonObject;
        Demand(request?["type"].AsText() == ResourceRequest, "not_found", "There is no such request.");
        string receiver = Text(request, "uid");
        long given = request["given_amount"].AsNumber();
        JsonObject givers = request["shared_users"]!.AsObject();
        // Nobody gives to himself or twice to the same request. With 5 requested, a gift at 4
        // given is accepted and brings it to 5; the next is refused.
        Demand(receiver != uid && !givers.ContainsKey(uid) && given < request["requested_amount"].AsNumber(), "not_allowed", "You can't give to it.");
        givers[uid] = true;
        // The event_id is still in the copy, so this replaces the old entry instead of adding one.
        Store(teamId, request.With("given_amount", given + 1));
        if (request["resource_type"].AsText() == "life")
        {
            // A new id for each gift keeps several lives for one receiver side by side.
            database.Tree.Edit("shared_lives", receiver, LocalCloud.NewId())
                .With("timestamp", cloud.NowMs).With("sender_uid", uid).With("sender_username", ProfileOf(uid)["username"].AsText());
        }

        return null;
    }

    private void Announce(string teamId, string topic, string uid) =>
        Post(teamId, "notification", new JsonObject { ["topic"] = topic, ["data"] = ProfileOf(uid).Pick("username") });

    private void Post(string teamId, string type, JsonObject entry) =>
        Store(teamId, entry.With("type", type).With("timestamp", cloud.NowMs).With("event_id", LocalCloud.NewId()));

    /// <summary>
    /// Takes over the entry, which must have no parent yet. The database gets a clone, since one
    /// node can't be in two trees; the entry itself goes to the documents, where alone it carries
    /// min_timestamp.
    /// </summary>
    private void Store(string teamId, JsonObject entry)
    {
        string id = Text(entry, "event_id");
        database.Tree.Edit(Timelines, teamId, Events)[id] = entry.DeepClone();
        documents.Tree.Edit(TimelineCollection(teamId))[id] = entry.With("min_timestamp", entry["timestamp"].AsNumber());
    }
}
