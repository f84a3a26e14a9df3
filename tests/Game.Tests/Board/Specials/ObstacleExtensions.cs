using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Board.Specials;

/// <summary>Lets tests lay obstacles on the board that answer damage as they like.</summary>
internal static class ObstacleExtensions
{
    public delegate void Answer<T>(ref T evt);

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

    public static void On<T>(this TestBoard board, Item item, Answer<T> answer)
        where T : IEvent => board.Session.EventManager.AddItemListener(new Listener<T>(answer), item, Priority.High);

    private sealed class Listener<T>(Answer<T> answer) : IEventHandler<T>
        where T : IEvent
    {
        public void OnEventReceived(ref T evt) => answer(ref evt);
    }
}
