namespace Tallbrook.LocalServices;

internal sealed partial class LocalFunctions
{
    private const int PlayersAbroad = 100;
    private const int PlayersAtHome = 30;
    private const int LowestLevel = 10;

    /// <summary>Levels are drawn up to so many past the last one. Whoever gets one of those is in the league.</summary>
    private const int LeagueSpread = 40;

    private const int MostLeagueWins = 400;

    private static readonly string[] s_countries = ["US", "DE", "TR", "JP", "BR", "FR", "KR", "IT", "ES", "CA", "SE", "IN", "GB"];

    private static readonly (string Name, int Size, string Privacy, int MinLevel)[] s_teams =
    [
        ("River Otters", 20, Public, 0), ("Mill Lane Crew", 16, Public, 20), ("Night Owls", 14, "private", 0), ("Tea and Tiles", 12, Public, 0),
        ("The Ferrymen", 11, Public, 30), ("Bridge Club", 10, "private", 15), ("Early Birds", 9, Public, 0), ("Market Folk", 8, Public, 10),
        ("Lantern Lighters", 7, Public, 0), ("Brick by Brick", 6, Public, 0), ("Duck Pond", 5, Public, 0), ("Old Willows", 5, "private", 40),
    ];

    /// <summary>
    /// Makes the simulated players and their teams, once. Whatever the player's level, somebody is ahead; most are at low ones, where a
    /// newcomer passes some with each win. They are slow, so that a year later they are still spread over the whole road; those in the
    /// league win about as much as its rivals.
    /// </summary>
    private void Populate()
    {
        if (social.Find(Profiles) is not null)
            return;
        Random random = new(1);
        string[] names = InventNames();
        random.Shuffle(names);
        string[] abroad = [.. s_countries.Where(country => country != m_country)];
        string[] players = [.. Enumerable.Range(0, PlayersAbroad + PlayersAtHome).Select(static i => $"simulated{i:000}")];
        for (int i = 0; i < players.Length; i++)
        {
            int level = LowestLevel + (int)((LastLevel + LeagueSpread - LowestLevel) * Math.Pow(random.NextDouble(), 2));
            bool isInLeague = level > LastLevel;
            AddProfile(players[i], names[i], i < PlayersAtHome ? m_country : abroad[random.Next(abroad.Length)], Math.Min(level, LastLevel + 1))
                .With("captain", isInLeague ? random.Next(MostLeagueWins) : 0)
                .With("last_updated", cloud.NowMs - random.NextInt64(TimeSpan.MillisecondsPerDay))
                .With("ms_per_level", random.NextInt64(5, 50) * (isInLeague ? TimeSpan.MillisecondsPerHour : TimeSpan.MillisecondsPerDay));
        }

        Queue<string> unattached = new(players);
        foreach ((string name, int size, string privacy, int minLevel) in s_teams)
        {
            string id = AddTeam(unattached.Dequeue(), name, "We help each other with lives.", privacy, minLevel);
            for (int i = 1; i < size; i++)
                AddMember(id, unattached.Dequeue(), Member);
        }
    }

    /// <summary>The game gives the names of its list to the rivals in its events. A namesake here would seem to be one of them.</summary>
    private string[] InventNames()
    {
        string[][] halves = [.. Names!.Select(static name => name.Split(' ')).Where(static parts => parts.Length == 2)];
        string[] seconds = [.. halves.Select(static parts => parts[1]).Distinct()];
        return [.. halves.Select(static parts => parts[0]).Distinct().SelectMany(first => seconds.Select(second => $"{first} {second}")).Except(Names!)];
    }
}
