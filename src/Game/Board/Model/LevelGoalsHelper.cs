using Tallbrook.Board.Model.Levels;

namespace Tallbrook.Board.Model;

/// <summary>Works out what the player has to collect in a level.</summary>
public static class LevelGoalsHelper
{
    /// <summary>Learns which chains count for the goals of others. Sets up the level's own items as well.</summary>
    public static void CacheOverridenGoals(LevelV2? level, ItemDatabase db) => throw new NotImplementedException();

    /// <summary>At most five goals: the level's own and those that stand on the board or fall into it.</summary>
    public static List<LevelGoalV2> CalculateGoals(LevelV2? level, ItemDatabase db) => throw new NotImplementedException();

    /// <summary>The goals among what falls into the board, together with the level's own.</summary>
    public static List<LevelGoalV2> CalculateSpawnGoals(LevelV2? level, ItemDatabase db) => throw new NotImplementedException();

    /// <inheritdoc cref="GetGoalChainId"/>
    public static int GetChainId(ItemTemplate itemTemplate) => throw new NotImplementedException();

    /// <summary>The chain for whose goal the items count: most often their own.</summary>
    public static int GetGoalChainId(int chainId) => throw new NotImplementedException();
}
