using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Game.Tests.Board.View;

internal static class GraphicTestExtensions
{
    public static ItemTemplate GetTemplate(string name) => EngineHost.Current.Assets.Get<ItemTemplate>("items/" + name);

    /// <summary>Adds a graphic that looks like an item; nothing but the test moves it.</summary>
    public static GraphicHandle AddGraphic(this TestBoard board, int slot = 0, string template = "colors/blue")
    {
        board.LeavesGraphics = true;
        board.Session.GraphicManager.CreateItemGraphic(slot, GetTemplate(template), out GraphicHandle handle);
        return handle;
    }
}
