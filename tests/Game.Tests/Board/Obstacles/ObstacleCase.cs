using System.Reflection;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Obstacles;

/// <summary>
/// A small board with one kind of obstacle, whose goals hits alone can reach. Every public static field of this type is a case of
/// <see cref="EveryObstacleTests"/>.
/// </summary>
/// <param name="Rows">For <see cref="TestBoard.From"/>.</param>
/// <param name="SetUp">Adds the obstacles, and the goals that they don't bring along.</param>
public sealed record ObstacleCase(string Rows, Action<LevelV2> SetUp, string Refill = "")
{
    public static IReadOnlyDictionary<string, ObstacleCase> All => field ??= (
        from type in typeof(ObstacleCase).Assembly.GetTypes()
        from member in type.GetFields(BindingFlags.Public | BindingFlags.Static)
        where member.FieldType == typeof(ObstacleCase)
        select member).ToDictionary(member => $"{member.DeclaringType!.Name}.{member.Name}", member => (ObstacleCase)member.GetValue(null)!);

    /// <summary>One step towards the goals. Unless it is set, a blast hits each cell with an obstacle.</summary>
    public Action<TestBoard> Hit { get; init; } = static board =>
    {
        BoardManager cells = board.Session.BoardManager;
        foreach (int slot in Enumerable.Range(0, cells.SlotCount).Where(slot => cells.AnyItemFlags(slot, BoardFlags.Obstacle)).ToArray())
            board.Blast(slot);
    };
}
