using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Obstacles;

/// <summary>Items whose picture flies to their cell before they exist.</summary>
internal static class ThrownItems
{
    /// <summary>Creates the item in place of the one that lies in the cell, and gives it the picture. What lies under that one stays.</summary>
    /// <returns>False if the session has ended over it.</returns>
    public static bool TryLand(this GameSession session, ItemTemplate template, ItemAddress address, GraphicHandle graphic, out Item item)
    {
        item = default;
        if (session.BoardManager.TryGetItem(address.Slot, Layer.Default, out Item replaced))
            session.ItemManager.DestroyItem(replaced);
        if (!session.IsCurrent)
            return false;
        item = session.ItemManager.CreateItemWithoutNotify(template, address);
        session.GraphicManager.SetOwnership(graphic, item);
        session.GraphicManager.MarkPositionDirty(graphic);
        session.ItemManager.EndCreateItemWithoutNotify(item);
        return true;
    }

    /// <summary>The flight is the graphic's own, so it ends with the graphic and with the session.</summary>
    public static TweenHandle Fly(this GraphicManager graphics, GraphicHandle graphic, SimpleTweenPathData path, float seconds, JTEase ease) =>
        graphics.GetGraphic(graphic).PositionTweenHandle = graphics.GetTransform(graphic).JTPathSimple(path, seconds, ease);
}
