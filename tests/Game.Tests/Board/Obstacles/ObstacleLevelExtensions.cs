using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Simulation;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Game.Tests.Board.Obstacles;

/// <summary>Lets tests begin with obstacles that a letter for each cell can't draw.</summary>
internal static class ObstacleLevelExtensions
{
    /// <param name="slots">The obstacles' lower left cells.</param>
    public static void AddObstacle(this LevelV2 level, string name, params ReadOnlySpan<int> slots)
    {
        ItemTemplate template = TemplateOf(name);
        foreach (int slot in slots)
            level.Items!.Add(new LevelItemEntry(template.Guid, IsGroup: false, slot, template.Layer));
    }

    /// <summary>Hits the cell as a special piece would.</summary>
    public static void Blast(this TestBoard board, int slot, int damage = 1) =>
        board.Session.GetSystem<BombDamageDealer>()!.ApplyBombDamageSingle(slot, damage);

    /// <summary>Deals the damage of a match of that colour in the cells, and leaves what lies in them.</summary>
    public static void MatchAt(this TestBoard board, char color, params int[] slots) =>
        board.Session.LinkDamageManager.ApplyLinkDamage(slots, TestBoard.TemplateOf(color).ChainId);

    /// <summary>What is still to be collected of the obstacle's goal.</summary>
    public static int GoalLeft(this TestBoard board, string name)
    {
        Assert.True(board.Session.WinConditionManager.TryGetItemIndex(TemplateOf(name).ChainId, out int index), $"{name} is no goal.");
        return board.Session.WinConditionManager.GetCounter(index);
    }

    public static ItemTemplate TemplateOf(string name) => EngineHost.Current.Assets.Get<ItemTemplate>("items/obstacles/" + name);
}
