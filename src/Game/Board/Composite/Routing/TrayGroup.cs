/*
 * Draws a group's cells as one tile graphic and rents a pooled holder for each cell, parented to
 * that graphic's transform. Draw fills m_holders and BoxGraphicHandle and ReleaseLook empties
 * both, so the two calls have to alternate: the handle of a graphic that is still shown would be
 * lost in a second Draw.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>A group that is drawn as one area, with a holder for the item in each of its cells.</summary>
public abstract class TrayGroup(GameSession session, int chain) : ChainGroup(session, chain)
{
    private readonly List<PoolObject> m_holders = [];

    public GraphicHandle BoxGraphicHandle { get; private set; }

    public override int GraphicCount => BoxGraphicHandle.IsValid ? 1 : 0;

    /// <summary>Where the area rests.</summary>
    protected Vector3 Origin => Session.BoardViewManager.GetCornerWorldPosition(0);

    public void Draw(RuleTile ruleTile, Layer layer, PoolTemplate holderTemplate)
    {
        SetOrderOfItems(1);
        // Taken once, so that the graphic and the holders are made from the same cells.
        Vector2Int[] cells = [.. SlotToItemMap.Keys.Select(Session.BoardManager.ToCoord)];
        Transform box = Session.GetSystem<RuleTileGraphicController>()!
            .CreateGraphic(ruleTile, out GraphicHandle handle, Origin, cells, (int)layer, scale: 1f).Transform!;
        BoxGraphicHandle = handle;
        foreach (Vector2Int cell in cells)
        {
            PoolObject holder = PrefabPool.Rent(holderTemplate);
            m_holders.Add(holder);
            // The parent comes first, so that the scale of one is relative to the box and the
            // world position is set last.
            holder.Transform.SetParent(box);
            (holder.Transform.LocalScale, holder.Transform.Position) = (Vector3.One, Session.BoardViewManager.GetSlotWorldPosition(cell));
            SortingUtility.SetSorting(holder.SelfRenderer!, SortingUtility.OffsetSortingLayer(SortingUtility.BoardBackground, (int)layer), 1);
        }
    }

    public override void ReleaseLook()
    {
        // Holders that were destroyed in the meantime are not returned, only forgotten by the
        // Clear below.
        foreach (PoolObject holder in m_holders.Where(static holder => holder.Exists()))
        {
            // Detached before the box is released, since holders go back to their own pool and not
            // with the graphic.
            holder.ResetParent();
            PrefabPool.ReturnInstance(holder, showErrors: true);
        }

        m_holders.Clear();
        Session.GraphicManager.ReleaseGraphic(BoxGraphicHandle);
        // GraphicCount reads this handle and has to fall back to 0.
        BoxGraphicHandle = default;
    }

    /// <summary>A template for holders that show a picture in its own size.</summary>
    internal static PoolTemplate Holder(string name, string sprite) => new(name, PrefabPool.NeverReturn, root =>
        root.SceneObject.AddComponent<SpriteRenderer>(renderer => renderer.Sprite = EngineHost.Current.Assets.Get<Sprite>(sprite)));
}
