/*
 * Keeps the players' records in the "profiles" branch of the social tree and ranks players and
 * teams for the leaderboards. Run calls EnsureProfile before it routes a call, so ProfileOf finds
 * the caller's record, while an unknown id is refused. Writes go through social.Edit, and the
 * answer is built afterwards by ShowProfile, which reads the changed record. The progression of a
 * simulated player is worked out from the clock whenever it is read and isn't written back.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Tallbrook.Social;

namespace Tallbrook.LocalServices;

internal sealed partial class LocalFunctions
{
    private const string Profiles = "profiles";
    private const int LongestRanking = 200;

    private static bool HasName(JsonNode profile) => UserNameValidator.Validate(profile["username"].AsText(), ValidationSettings.UserName).IsValid;

    /// <summary>
    /// The input must be sorted already. It is cut first and numbered afterwards, so ranks run from
    /// 1 to 200 at most, and equal entries still get different ranks.
    /// </summary>
    private static JsonArray Rank(IEnumerable<JsonObject> bestFirst) =>
        bestFirst.Take(LongestRanking).Select(static (entry, index) => entry.With("rank", index + 1)).ToJsonArray();

    private JsonNode ProfileOf(string uid) => social.Find(Profiles, uid) ?? throw new RefusalException("not_found", "There is no such user.");

    private void EnsureProfile(string uid)
    {
        // The upper bound is exclusive, so the number has six digits, from 100000 to 999999.
        if (social.Find(Profiles, uid) is null)
            AddProfile(uid, $"player{RandomNumberGenerator.GetInt32(100_000, 1_000_000)}", m_country, level: 1);
    }

    /// <summary>
    /// Returns the live record in the tree, so that Populate can go on to overwrite captain and
    /// last_updated and add ms_per_level.
    /// </summary>
    private JsonObject AddProfile(string uid, string name, string country, int level) => social.Edit(Profiles, uid)
        .With("uid", uid).With("short_id", LocalCloud.NewId(6).ToUpperInvariant()).With("username", name).With("country", country)
        .With("level", level).With("captain", 0).With("last_updated", cloud.NowMs);

    /// <summary>Simulated players have gone on since they were made, past the last level in the league, where each win is a point.</summary>
    private JsonObject ProgressionOf(string uid)
    {
        JsonObject progression = ProfileOf(uid).Pick("level", "captain", "last_updated");
        // A profile made by EnsureProfile has no ms_per_level, which reads as 0. Its stored
        // progression stands, and the division below isn't reached.
        long msPerLevel = ProfileOf(uid)["ms_per_level"].AsNumber();
        if (msPerLevel == 0)
            return progression;
        long since = progression["last_updated"].AsNumber();
        // Whole steps count, and a clock that was set back counts as no time gone. With 5 days per
        // level and 12 days gone, 2 levels are gained.
        long gained = Math.Max(cloud.NowMs - since, 0) / msPerLevel;
        long reached = progression["level"].AsNumber() + gained;
        // What goes past LastLevel + 1 turns into wins. With a LastLevel of 100, a player who has
        // reached 104 shows level 101 and 3 more in "captain".
        long level = Math.Min(reached, LastLevel + 1);
        // The time moves on by whole steps to the moment of the last gain: with 2 levels gained in
        // 12 days at 5 days each, to 2 days ago.
        return progression.With("level", level)
            .With("captain", progression["captain"].AsNumber() + reached - level)
            .With("last_updated", since + (gained * msPerLevel));
    }

    private JsonObject ShowPlayer(string uid) => ProfileOf(uid).Pick("uid", "short_id", "username", "picture").With("progression", ProgressionOf(uid));

    private JsonObject ShowPlayerWithTeam(string uid) => ShowPlayer(uid).With("team", TeamOf(uid) is { } team ? Summarize(team) : null);

    /// <summary>
    /// A JSON node can have one parent only, so parts of the stored record are cloned before they
    /// go into the answer.
    /// </summary>
    private JsonObject ShowProfile(string uid) => ShowPlayerWithTeam(uid)
        .With("country", ProfileOf(uid)["country"]?.DeepClone())
        .With("team_pending", ProfileOf(uid)["team_pending"]?.DeepClone())
        .With("device_tokens", social.Children(Profiles, uid, "devices")
            .Select(static device => new JsonObject { ["device_id"] = device.Key, ["token"] = device.Value.DeepClone() }).ToJsonArray());

    /// <summary>
    /// Once the stored name is valid, a repeated call changes nothing and answers with the profile
    /// as it is.
    /// </summary>
    private JsonObject CreateUsername(string uid, string name) => HasName(ProfileOf(uid)) ? ShowProfile(uid) : UpdateProfile(uid, name, null);

    /// <summary>
    /// Null leaves that member as it was. An invalid name is refused before either member is
    /// written.
    /// </summary>
    private JsonObject UpdateProfile(string uid, string? name, string? picture)
    {
        if (name is not null)
        {
            ValidationResult result = UserNameValidator.Validate(name, ValidationSettings.UserName);
            Demand(result.IsValid, "invalid_username", result.Message);
            social.Edit(Profiles, uid)["username"] = name;
        }

        if (picture is not null)
            social.Edit(Profiles, uid)["picture"] = picture;
        return ShowProfile(uid);
    }

    private JsonObject RegisterDevice(string uid, string deviceId, string token)
    {
        social.Edit(Profiles, uid, "devices")[deviceId] = token;
        return ShowProfile(uid);
    }

    private JsonObject SetProgression(string uid, JsonNode? progression)
    {
        (long level, long captain) = ((progression?["level"]).AsNumber(), (progression?["captain"]).AsNumber());
        // A missing progression reads as level 0 and is refused, whereas a missing captain count
        // reads as 0 and passes.
        Demand(level is >= 1 and <= int.MaxValue && captain is >= 0 and <= int.MaxValue, "invalid_argument", "That is no progression.");
        JsonNode profile = ProfileOf(uid);
        // Sending the same values again mustn't touch last_updated, since the earlier time wins a
        // tie in RankPlayers.
        if (level != profile["level"].AsNumber() || captain != profile["captain"].AsNumber())
            social.Edit(Profiles, uid).With("level", level).With("captain", captain).With("last_updated", cloud.NowMs);
        return ShowProfile(uid);
    }

    /// <returns>Null if the caller has these lists already.</returns>
    private JsonObject? ShowLeaderboards(string uid, long knownStamp, string country)
    {
        // "none" stands for the country in the caller's own profile.
        if (country == "none")
            country = Text(ProfileOf(uid), "country");
        JsonNode[] players = [.. social.Children(Profiles).Select(static profile => profile.Value).Where(HasName)];
        JsonObject lists = new()
        {
            ["users"] = RankPlayers(players),
            ["users_local"] = RankPlayers(players.Where(IsLocal)),
            ["teams"] = RankTeams(AllTeams),
            ["teams_local"] = RankTeams(AllTeams.Where(IsLocal)),
        };

        // Simulated players move without a write, so the stamp is made of the content.
        long stamp = BitConverter.ToInt64(SHA256.HashData(Encoding.UTF8.GetBytes(lists.ToJsonString()))) >>> 12;
        // The unsigned shift by 12 leaves 52 bits, so the stamp isn't negative and even a double
        // holds it exactly. It is added after the hash was taken and so isn't part of it.
        return stamp == knownStamp ? null : lists.With("timestamp", stamp);

        bool IsLocal(JsonNode node) => node["country"].AsText() == country;
    }

    private JsonArray RankPlayers(IEnumerable<JsonNode> players) => Rank(players
        .Select(player => ShowPlayerWithTeam(Text(player, "uid")))
        .OrderByDescending(static entry => entry["progression"]!["level"].AsNumber())
        .ThenByDescending(static entry => entry["progression"]!["captain"].AsNumber())
        .ThenBy(static entry => entry["progression"]!["last_updated"].AsNumber()));

    private JsonArray RankTeams(IEnumerable<JsonNode> teams) => Rank(teams
        .Select(team => Summarize(team).With("member_count", MembersOf(team).Count).With("progression", TeamProgressionOf(team)))
        .OrderByDescending(static entry => entry["progression"]!["score"].AsNumber()));
}
