/*
 * Rates a match by whether it lies next to a slot of the box that holds a jewel for its chain. The
 * kind is known by its chain's name, not by a component, hence the base without a type parameter;
 * blasts keep the plain rating.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Player;

/// <summary>Only the colours of its jewels hurt a box.</summary>
internal sealed class LollipopSense : ObstacleSense
{
    public override double RateMatch(GameSession session, Item item, IReadOnlyList<int> cells, int chain)
    {
        int anchor = item.Address.Slot;
        int width = session.Level.Width;
        // The box covers two by two slots from its anchor: at width 9, anchor 20 gives 20, 21, 29
        // and 30.
        bool takesJewel = new[] { anchor, anchor + 1, anchor + width, anchor + width + 1 }.Any(slot =>
            cells.Any(cell => IsBeside(cell, slot))
            && (Takes(session.Systems.OfType<LollipopComponentManager>().First(), slot)
                || Takes(session.Systems.OfType<LollipopSquareComponentManager>().First(), slot)));
        return takesJewel ? 3 * Hit : 0;

        bool IsBeside(int cell, int slot) => Math.Abs((cell % width) - (slot % width)) + Math.Abs((cell / width) - (slot / width)) == 1;

        bool Takes<T>(LollipopBoxSystem<T> boxes, int slot)
            where T : TemplateComponent => boxes.FindJewel(item, slot, chain) >= 0;
    }

    protected override bool Knows(ItemTemplate template) => template.Chain.BasicName is "lollipop_box" or "jewel_case";
}
