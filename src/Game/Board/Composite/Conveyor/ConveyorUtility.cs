using System.Collections.Immutable;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>Puts the cells of belts in the order in which they run.</summary>
public static class ConveyorUtility
{
    /// <summary>The search for a path grows exponentially with its island, and levels are downloaded.</summary>
    private const int MostSteps = 2_000_000;

    /// <summary>Of paths that are equally long, the one wins that this order finds first.</summary>
    public static readonly ImmutableArray<Vector2Int> Directions = [new(-1, 0), new(1, 0), new(0, -1), new(0, 1)];

    /// <summary>A path for each island of the chain's foreground items, in the order of their lowest cells. All run counter-clockwise.</summary>
    public static List<List<int>> GetAllSolutions(int chainId, BoardManager boardManager) =>
        GetSolutions(GetBoardState(chainId, boardManager), boardManager.Width, boardManager.Height);

    /// <returns>The chain in the cells that have it in the foreground, -1 in the others.</returns>
    public static int[] GetBoardState(int chainId, BoardManager boardManager) =>
    [
        .. from slot in Enumerable.Range(0, boardManager.SlotCount)
           select boardManager.TryGetItem(slot, Layer.Foreground, out Item item) && item.Chain == chainId ? chainId : -1,
    ];

    /// <inheritdoc cref="GetAllSolutions"/>
    public static List<List<int>> GetSolutions(int[] board, int width, int height)
    {
        List<List<int>> paths = [.. GetIslands(board, width, height).Select(island => GetLongestLink(width, height, island))];
        foreach (List<int> path in paths.Where(path => IsClockWise(path, width)))
            path.Reverse();
        return paths;
    }

    /// <summary>Cells of one value, 0 or more, that touch by their sides, each island depth first from its lowest cell.</summary>
    public static List<List<int>> GetIslands(int[] board, int width, int height)
    {
        List<List<int>> islands = [];
        bool[] visited = new bool[board.Length];
        for (int cell = 0; cell < board.Length; cell++)
        {
            if (visited[cell] || board[cell] < 0)
                continue;
            islands.Add([]);
            Visit(cell);
        }

        return islands;

        void Visit(int cell)
        {
            visited[cell] = true;
            islands[^1].Add(cell);
            foreach (Vector2Int direction in Directions)
            {
                if (TryStep(cell, direction, width, height, out int next) && !visited[next] && board[next] == board[cell])
                    Visit(next);
            }
        }
    }

    /// <summary>The longest path that meets no cell twice. Where the search takes too long, which is logged, the longest so far.</summary>
    public static List<int> GetLongestLink(int width, int height, List<int> island)
    {
        bool[] isFree = new bool[width * height];
        island.ForEach(cell => isFree[cell] = true);
        List<int> current = [];
        List<int> longest = [];
        int steps = 0;
        foreach (int start in island)
            Extend(start);
        if (steps == MostSteps && longest.Count < island.Count)
            EngineLog.Warning($"The search for a belt was given up with {longest.Count} of its {island.Count} cells.");
        return longest;

        void Extend(int cell)
        {
            if (longest.Count == island.Count || steps == MostSteps)
                return;
            steps++;
            current.Add(cell);
            if (current.Count > longest.Count)
                longest = [.. current];
            isFree[cell] = false;
            foreach (Vector2Int direction in Directions)
            {
                if (TryStep(cell, direction, width, height, out int next) && isFree[next])
                    Extend(next);
            }

            isFree[cell] = true;
            current.RemoveAt(current.Count - 1);
        }
    }

    /// <summary>A straight path of three cells or more counts as clockwise.</summary>
    public static bool IsClockWise(List<int> slots, int width) => slots.Count >= 3
        && slots.Zip([.. slots[1..], slots[0]], (from, to) => ((to % width) - (from % width)) * ((to / width) + (from / width))).Sum() >= 0;

    private static bool TryStep(int cell, Vector2Int direction, int width, int height, out int next)
    {
        (int x, int y) = ((cell % width) + direction.X, (cell / width) + direction.Y);
        next = x + (y * width);
        return (uint)x < (uint)width && (uint)y < (uint)height;
    }
}
