using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Model.Providers;

namespace Tallbrook.Player;

/// <summary>The levels of the running game under one numbering: the main list from 1 on, then the league's.</summary>
public static class ShippedLevels
{
    /// <summary>How many of them the main list has.</summary>
    public static int MainCount => RuntimeLevelDatabase.Instance.GetLevelCount(null);

    public static int Count => Lists.Sum(list => list.EntryCount);

    public static IEnumerable<LevelV2> All => Enumerable.Range(1, Count).Select(Get);

    private static IEnumerable<Manifest> Lists =>
        RuntimeLevelDatabase.Instance.GetManifests().OrderBy(list => list.Id != LevelDatabaseUtility.ActiveManifestId);

    /// <exception cref="ArgumentOutOfRangeException">There is no such level.</exception>
    public static LevelV2 Get(int number) =>
        RuntimeLevelDatabase.Instance.TryGetLevel(Lists.SelectMany(list => list.Entries).ElementAt(number - 1).LevelId, out LevelV2? level)
            ? level
            : throw new ArgumentOutOfRangeException(nameof(number));

    /// <exception cref="InvalidOperationException">No level has that name.</exception>
    public static int NumberOf(string name) => All.Index().First(level => level.Item.Name == name).Index + 1;
}
