using Tallbrook.Board.Model.Levels;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>Measures how often a good player wins each level, and how many moves that takes.</summary>
internal static class LevelBench
{
    public const string PartCommand = "levels-part";

    private const int MostMoves = 80;
    private const int FramesPerSecond = 15;
    private const int FirstLevelCount = 10;

    private static readonly int[] s_shares = [33, 50, 78, 95];

    /// <returns>Whether all games could be played and every level was won, if only with more moves.</returns>
    public static bool Run(int firstLevel, int lastLevel, int gameCount) => OtherProcesses.Run(
        from part in OtherProcesses.Split(firstLevel, lastLevel, 2 * Environment.ProcessorCount)
        select new[] { PartCommand, $"{part.First}", $"{part.Last}", $"{gameCount}" }) == 0;

    /// <summary>Plays the levels in this process.</summary>
    /// <inheritdoc cref="Run"/>
    public static bool RunPart(int firstLevel, int lastLevel, int gameCount)
    {
        using MachinePlayer player = new(draws: false);
        bool isWell = true;
        for (int number = firstLevel; number <= Math.Min(lastLevel, player.LevelCount); number++)
        {
            PlayedLevel[] games =
                [.. Enumerable.Range(1, gameCount).Select(seed => player.Play(number, seed, new Overtime(new GoodPlay(), MostMoves), FramesPerSecond))];
            Console.WriteLine(Describe(number, games));
            PlayedLevel? faulty = Array.Find(games, game => game.Faults.Count > 0);
            if (faulty is null && games.Any(game => game.IsWon))
                continue;
            isWell = false;
            Console.WriteLine(faulty?.ToString() ?? $"Level {number} was never won in {MostMoves} moves.");
        }

        return isWell;
    }

    private static string Describe(int number, PlayedLevel[] games)
    {
        LevelV2 level = ShippedLevels.Get(number);
        int[] moves = [.. games.Select(game => game.IsWon ? game.MovesUsed : MostMoves).Order()];
        string needed = string.Join(", ", s_shares.Select(share => $"{share} % in {moves[moves.Length * share / 100]}"));
        int won = 100 * moves.Count(used => used <= level.Moves) / moves.Length;
        (int least, int most) = GetBand(number, level.Difficulty);
        string verdict = won < least ? ", too hard" : won > most ? ", too easy" : "";
        return $"{won} % won in {level.Moves} moves ({needed}): level {number}, {level.Difficulty}, {level.Name}{verdict}";
    }

    /// <summary>How many of a hundred games a good player should win.</summary>
    private static (int Least, int Most) GetBand(int number, LevelDifficulty difficulty) => difficulty switch
    {
        LevelDifficulty.Easy => (number <= FirstLevelCount ? 95 : 80, 100),
        LevelDifficulty.Medium => (65, 90),
        LevelDifficulty.Hard => (40, 60),
        _ => (25, 40),
    };
}
