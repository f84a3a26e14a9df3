/*
 * Checks that mailboxes post letters for a goal that the level lists, that they agree with the one
 * goal the game's setting counts, and that no ice can lie under them. As a mailbox stays, it
 * supplies its goal without end.
 */
namespace Tallbrook.Board.Model.Levels;

internal sealed class MailBoxRules() : ObstacleRules("MailBox")
{
    public override bool CanComeLate => false;

    public override BoardFlags RequiredFlags => Static;

    /// <summary>It never leaves the board.</summary>
    public override BoardFlags ForbiddenFlags => BoardFlags.PotentialGoal;

    public override int? CountSupply(LevelContent level, CatalogItem item, ChainId goal) => GetGoal(item) == goal ? GoalCheck.Endless : null;

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        if (placed.FirstOrDefault(box => !level.ListsGoal(GetGoal(box.Item))) is { } idle)
            throw idle.Fault($"No goal asks for what \"{idle.Item.Name}\" posts.");
        // There is a single setting for the whole game, so mailboxes with different goals can't
        // stand in one level.
        ChainId counted = level.Items.ReadSetting("MailBoxComponentManager", "m_goalTargetChainId");
        if (placed.FirstOrDefault(box => GetGoal(box.Item) != counted) is { } other)
            throw other.Fault($"Mailboxes count their letters by another goal than that of \"{other.Item.Name}\".");
        if (placed.FirstOrDefault(box => level.Placed.Any(other => Freezes(other, box.Slot, level.Level.Width))) is { } frozen)
            throw frozen.Fault($"Ice under \"{frozen.Item.Name}\" could never be broken.");
    }

    /// <summary>
    /// Tells whether an item is ice in the given cell or an igloo whose ice can reach it.
    /// </summary>
    private static bool Freezes(PlacedItem placed, int slot, int width)
    {
        if (placed.Item.FindComponent("Igloo") is not { } igloo)
            return placed.Slot == slot && placed.Item.HasComponent("Ice");
        int reach = (int)CatalogItem.ReadNumber(igloo.GetProperty("Range"), "MaxDistance", 0f);
        (int x, int y) = ((slot % width) - (placed.Slot % width), (slot / width) - (placed.Slot / width));
        // The igloo's rectangle is widened by its reach on each side. One that is 2 wide at column
        // 3 with a reach of 1 covers columns 2 to 5, as x runs from -1 to 2.
        return x >= -reach && x < placed.Item.Width + reach && y >= -reach && y < placed.Item.Height + reach;
    }

    private ChainId GetGoal(CatalogItem item) => item.ReadNumber(Component, "GoalChain");
}
