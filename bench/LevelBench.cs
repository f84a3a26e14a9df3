using Tallbrook.Board.Model;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>Measures how often a good player wins each level, and how many moves that takes.</summary>
internal static class LevelBench
{
    public const string PartCommand = "levels-part";

    private const int ManyMoves = 200;

    private static readonly int[] s_shares = [60, 85, 95, 99];

    /// <returns>Whether all games could be played.</returns>
    public static bool Run(int firstLevel, int lastLevel, int gameCount) => OtherProcesses.Run(
        from part in OtherProcesses.Split(firstLevel, lastLevel, 2 * Environment.ProcessorCount)
        select new[] { PartCommand, $"{part.First}", $"{part.Last}", $"{gameCount}" }) == 0;

    /// <summary>Plays the levels in this process.</summary>
    public static void RunPart(int firstLevel, int lastLevel, int gameCount)
    {
        using MachinePlayer player = new();
        for (int number = firstLevel; number <= lastLevel; number++)
        {
            // The player heeds no limit, so that one game tells for all limits whether it would have been won.
            PlayedLevel[] games = [.. Enumerable.Range(1, gameCount)
                .Select(seed => player.Play(number, seed, new GoodPlay(), framesPerSecond: 30, moves: ManyMoves))];
            int[] moves = [.. games.Select(game => game.IsWon ? game.MovesUsed : ManyMoves).Order()];
            RuntimeLevelDatabase.Instance.TryGetLevel(RuntimeLevelDatabase.Instance.ActiveManifest!.Id!, number - 1, out var level);
            string needed = string.Join(", ", s_shares.Select(share => $"{share} % in {moves[Math.Min(gameCount * share / 100, gameCount - 1)]}"));
            Console.WriteLine(
                $"{100 * moves.Count(used => used <= level!.Moves) / gameCount} % won in {level!.Moves} moves ({needed}): level {number}, {level.Difficulty}, {level.Name}");
        }
    }
}
