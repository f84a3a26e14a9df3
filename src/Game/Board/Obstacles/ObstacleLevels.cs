using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>Obstacles that have a template for each of their levels.</summary>
internal static class ObstacleLevels
{
    /// <summary>Finds what an obstacle becomes. A gap in its chain is logged.</summary>
    public static bool TryGetLevel(this GameSession session, Item obstacle, int level, [NotNullWhen(true)] out ItemTemplate? template)
    {
        if (session.ItemDatabase.TryGetLevelOfChain(obstacle.Chain, level, out template))
            return true;
        Log.Exception(new InvalidOperationException(
            $"Cannot decrement level of damaged obstacle since there is no item with target level {obstacle.Chain}, {level}"));
        return false;
    }
}
