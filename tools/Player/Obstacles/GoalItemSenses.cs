/*
 * Adjusts the ratings of three kinds of item whose worth hangs on their state or on a goal kept
 * elsewhere. Two change only IsWanted, which the inherited ratings ask first; the other scales the
 * ratings themselves.
 */
using Tallbrook.Board.Composite;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Player;

internal sealed class MailBoxSense : ObstacleSense<MailBox>
{
    /// <summary>
    /// The goal is looked up by the chain in the template's component, not by the item's own.
    /// </summary>
    protected override bool IsWanted(GameSession session, Item item) =>
        item.Template.TryGetComponent<MailBox>(out MailBox? mailBox) && session.WinConditionManager.IsIncompleteGoal(mailBox.GoalChain);
}

/// <summary>One that is out of its shell comes first: it won't stay.</summary>
internal sealed class TurtleSense : ObstacleSense<Turtle>
{
    private const double Urgency = 3;

    public override double RateMatch(GameSession session, Item item, IReadOnlyList<int> cells, int chain) =>
        GetWeight(session, item) * base.RateMatch(session, item, cells, chain);

    public override double RateBlast(GameSession session, Item item, IReadOnlyList<int> cells) =>
        GetWeight(session, item) * base.RateBlast(session, item, cells);

    /// <summary>
    /// While charges remain, a match beside a wanted item rates 3 * 2 = 6 instead of 2.
    /// </summary>
    private static double GetWeight(GameSession session, Item item) =>
        session.ItemManager.GetComponent<ChargedObstacleData>(item).Value.Charges > 0 ? Urgency : 1;
}

internal sealed class ConvertOnCascadeSense : ObstacleSense<ConvertOnCascade>
{
    protected override bool IsWanted(GameSession session, Item item) => item.Level > 1 && base.IsWanted(session, item);
}
