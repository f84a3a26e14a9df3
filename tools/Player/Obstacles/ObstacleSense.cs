using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Player;

/// <summary>
/// What a good player thinks of hitting one obstacle, in collected items. As it stands it fits those that matches beside them
/// and blasts wear down; other kinds derive from <see cref="ObstacleSense{T}"/>.
/// </summary>
public class ObstacleSense
{
    /// <summary>What it is worth to hit an obstacle with a match.</summary>
    protected const double Hit = 2;

    private static readonly ObstacleSense s_plain = new();
    private static readonly ObstacleSense[] s_kinds =
    [
        .. from type in typeof(ObstacleSense).Assembly.GetTypes()
           where type.IsSubclassOf(typeof(ObstacleSense)) && !type.IsAbstract
           orderby type.Name
           select (ObstacleSense)Activator.CreateInstance(type)!,
    ];

    /// <summary>Null for an item that is no obstacle.</summary>
    public static ObstacleSense? Of(Item item) =>
        Array.Find(s_kinds, kind => kind.Knows(item.Template)) ?? (item.Flags.ContainsAny(BoardFlags.Obstacle) ? s_plain : null);

    /// <param name="cells">Where the matched items will lie, near the obstacle or not.</param>
    /// <param name="chain">Their colour.</param>
    public virtual double RateMatch(GameSession session, Item item, IReadOnlyList<int> cells, int chain) =>
        IsWanted(session, item) && cells.Any(cell => GetDistance(session, item, cell) <= 1) ? Hit : 0;

    /// <param name="cells">All that a special piece would hit.</param>
    public virtual double RateBlast(GameSession session, Item item, IReadOnlyList<int> cells) =>
        IsWanted(session, item) ? cells.Count(cell => GetDistance(session, item, cell) == 0) : 0;

    /// <summary>Null if a tap on it does nothing.</summary>
    public virtual double? RateTap(GameSession session, Item item) => null;

    /// <summary>What a hit on the cell meets first, if anything. Hits pass through ivy.</summary>
    public static Item GetTopItem(GameSession session, int slot) => session.BoardManager.GetSlotItems(slot) switch
    {
        [.., Item below, Item top] when top.Template.TryGetComponent<Ivy>(out _) => below,
        [.., Item top] => top,
        _ => default,
    };

    /// <summary>Steps from the nearest of the item's cells.</summary>
    protected static int GetDistance(GameSession session, Item item, int cell)
    {
        (int left, int bottom) = session.BoardManager.ToCoord(item.Address.Slot);
        (int x, int y) = session.BoardManager.ToCoord(cell);
        return Math.Abs(x - Math.Clamp(x, left, left + item.Width - 1)) + Math.Abs(y - Math.Clamp(y, bottom, bottom + item.Height - 1));
    }

    protected virtual bool Knows(ItemTemplate template) => false;

    /// <summary>Whether hits on it bring the end of the level closer: it is a goal, or stands in the way of one.</summary>
    protected virtual bool IsWanted(GameSession session, Item item) =>
        (session.WinConditionManager.IsIncompleteGoal(item.Chain) || item.Flags.ContainsAny(BoardFlags.PotentialGoal))
        && GetTopItem(session, item.Address.Slot).Equals(item);
}

/// <summary>For the items that carry a T. Every deriving class is found and asked.</summary>
public abstract class ObstacleSense<T> : ObstacleSense
    where T : TemplateComponent
{
    protected override bool Knows(ItemTemplate template) => template.TryGetComponent<T>(out _);
}
