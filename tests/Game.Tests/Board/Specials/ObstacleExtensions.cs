using Tallbrook.Board.Model;

namespace Tallbrook.Game.Tests.Board.Specials;

/// <summary>Lets tests lay obstacles on the board.</summary>
internal static class ObstacleExtensions
{
    /// <summary>Lays an item over the one in the cell, or below it, and over those beside it if it is larger.</summary>
    public static Item Cover(
        this TestBoard board, (int X, int Y) cell, BoardFlags flags = BoardFlags.None, int width = 1, Layer layer = Layer.Overlay)
    {
        ItemTemplate template = (ItemTemplate)TestBoard.TemplateOf('y').Clone();
        template.Components = [];
        board.Host.Data.Fill(template, $$"""{ "m_layer": "{{layer}}", "m_width": {{width}} }""", "test");
        Item item = board.Session.ItemManager.CreateItem(template, new ItemAddress(board.SlotOf(cell), layer));
        item.Data.Flags = flags;
        return item;
    }
}
