using Tallbrook.Board.Model.Levels;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>Measures how often a good player, or a newcomer, wins each level, and how many moves that takes.</summary>
internal static class LevelBench
{
    public const string PartCommand = "levels-part";
    public const string NewcomerWord = "newcomer";

    private const int MostMoves = 80;
    private const int FramesPerSecond = 15;
    private const int FirstLevelCount = 10;

    /// <summary>After so many levels nobody is a newcomer.</summary>
    private const int NewcomersLevelCount = 20;

    private const int NewcomersLeastShare = 60;

    /// <summary>A level that is won so much less than the one before feels like a wall.</summary>
    private const int NewcomersDeepestFall = 30;

    private static readonly int[] s_shares = [33, 50, 78, 95];

    /// <returns>Whether all games could be played and every level was won, if only with more moves.</returns>
    public static bool Run(int firstLevel, int lastLevel, int gameCount, bool asNewcomer) => OtherProcesses.Run(
        from part in OtherProcesses.Split(firstLevel, Math.Min(lastLevel, MachinePlayer.CountLevels()), 2 * Environment.ProcessorCount)
        select (string[])[PartCommand, $"{part.First}", $"{part.Last}", $"{gameCount}", .. asNewcomer ? [NewcomerWord] : Array.Empty<string>()]) == 0;

    /// <summary>Plays the levels in this process.</summary>
    /// <inheritdoc cref="Run"/>
    public static bool RunPart(int firstLevel, int lastLevel, int gameCount, bool asNewcomer)
    {
        using MachinePlayer player = new(draws: false);
        IPlayStyle style = asNewcomer ? GoodPlay.Newcomer : new GoodPlay();
        bool isWell = true;
        int wonBefore = asNewcomer && firstLevel is > 1 and <= NewcomersLevelCount
            ? GetWonShare(firstLevel - 1, Play(player, firstLevel - 1, gameCount, style))
            : 0;
        for (int number = firstLevel; number <= lastLevel; number++)
        {
            PlayedLevel[] games = Play(player, number, gameCount, style);
            LevelDifficulty difficulty = ShippedLevels.Get(number).Difficulty;
            Console.WriteLine(Describe(number, games, asNewcomer ? GetNewcomersBand(number, difficulty, wonBefore) : GetBand(number, difficulty)));
            wonBefore = GetWonShare(number, games);
            PlayedLevel? faulty = Array.Find(games, game => game.Faults.Count > 0);
            if (faulty is null && games.Any(game => game.IsWon))
                continue;
            isWell = false;
            Console.WriteLine(faulty?.ToString() ?? $"Level {number} was never won in {MostMoves} moves.");
        }

        return isWell;
    }

    private static PlayedLevel[] Play(MachinePlayer player, int number, int gameCount, IPlayStyle style) =>
        [.. Enumerable.Range(1, gameCount).Select(seed => player.Play(number, seed, new Overtime(style, MostMoves), FramesPerSecond))];

    private static string Describe(int number, PlayedLevel[] games, (int Least, int Most) band)
    {
        LevelV2 level = ShippedLevels.Get(number);
        int[] moves = [.. games.Select(game => game.IsWon ? game.MovesUsed : MostMoves).Order()];
        string needed = string.Join(", ", s_shares.Select(share => $"{share} % in {moves[moves.Length * share / 100]}"));
        int won = GetWonShare(number, games);
        string verdict = won < band.Least ? ", too hard" : won > band.Most ? ", too easy" : "";
        return $"{won} % won in {level.Moves} moves ({needed}): level {number}, {level.Difficulty}, {level.Name}{verdict}";
    }

    private static int GetWonShare(int number, PlayedLevel[] games) =>
        100 * games.Count(game => game.IsWon && game.MovesUsed <= ShippedLevels.Get(number).Moves) / games.Length;

    /// <summary>How many of a hundred games a good player should win.</summary>
    private static (int Least, int Most) GetBand(int number, LevelDifficulty difficulty) => difficulty switch
    {
        LevelDifficulty.Easy => (number <= FirstLevelCount ? 95 : 80, 100),
        LevelDifficulty.Medium => (65, 90),
        LevelDifficulty.Hard => (40, 60),
        _ => (25, 40),
    };

    /// <summary>How many of a hundred games a newcomer should win, who has won so many of the level before.</summary>
    private static (int Least, int Most) GetNewcomersBand(int number, LevelDifficulty difficulty, int wonBefore)
    {
        // A hard level says so, and may be lost a few times.
        bool isHard = difficulty is not (LevelDifficulty.Easy or LevelDifficulty.Medium);
        return (number > NewcomersLevelCount || isHard ? 0 : Math.Max(NewcomersLeastShare, wonBefore - NewcomersDeepestFall), 100);
    }
}
