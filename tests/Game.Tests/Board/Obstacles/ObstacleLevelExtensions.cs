using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Game.Tests.Board.Obstacles;

/// <summary>Lets tests begin with obstacles that a letter for each cell can't draw.</summary>
internal static class ObstacleLevelExtensions
{
    /// <param name="slot">The obstacle's lower left cell.</param>
    public static void AddObstacle(this LevelV2 level, string name, int slot)
    {
        ItemTemplate template = EngineHost.Current.Assets.Get<ItemTemplate>("items/obstacles/" + name);
        level.Items!.Add(new LevelItemEntry(template.Guid, IsGroup: false, slot, template.Layer));
    }
}
