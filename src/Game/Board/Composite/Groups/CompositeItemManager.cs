/*
 * Gathers composite items into groups while the board is set up, and afterwards turns a hit on one
 * item into damage to its group. A component coming alive marks its slot in the mask of its
 * template's group and subscribes to the item's damage. The initialize event then cuts linear
 * groups into runs, writes the group index into the items' data and draws the groups, in that
 * order. From then on ReceiveDamage finds the group through that index and picks a handler by
 * damage behavior. Break keeps mask, tiles and items in step when cells go.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>
/// Joins the items of each template into groups, and judges a hit by the group: it breaks the cell that was hit, or the one at the
/// group's end, or lets a bear out of its box.
/// </summary>
public sealed partial class CompositeItemManager :
    ComponentSystem<CompositeItem>,
    IObstacleHoldings,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<LinkDamageEvent>,
    IEventHandler<BombDamageEvent>
{
    /// <summary>A group that shrinks from its end goes as a whole from this size on.</summary>
    private const int SmallestCumulativeSize = 2;

    /// <summary>
    /// A group's Index is its position here, and items store that number. Used-up groups therefore
    /// stay in the list, since removing one would shift the indexes of those behind it.
    /// </summary>
    private readonly List<CompositeGroup> m_compositeGroups = [];
    private RuleTileGraphicController m_ruleTileGraphicController = null!;

    /// <summary>Of groups that shrink from their end.</summary>
    [Designer]
    private Color m_cumulativeTint = new(1f, 0f, 0f);

    /// <summary>Data may set it, but nothing depends on it.</summary>
    [Designer]
    private Sprite? m_spriteShape;

    [PublicAPI]
    public Sprite? SpriteShape => m_spriteShape;

    /// <summary>
    /// A group counts one for its area, if that still has a graphic, and one for each piece: an
    /// area with four pieces gives 5.
    /// </summary>
    public int GraphicCount => m_compositeGroups.Sum(static group => group.GHandles.Count + (group.GHandle.IsValid ? 1 : 0));

    /// <param name="index">The lowest or highest entry that is set, or -1.</param>
    public static bool TryGetIndex(bool[] array, bool ascending, out int index) =>
        (index = ascending ? Array.IndexOf(array, true) : Array.LastIndexOf(array, true)) >= 0;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_ruleTileGraphicController = boardContainer.Resolve<RuleTileGraphicController>();
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        // At very low priority, so that listeners of higher priority have handled the event before
        // the groups are cut and drawn.
        eventManager.AddListener<InitializeBoardEvent>(this, Priority.VeryLow);
    }

    public CompositeGroup GetCompositeGroup(int index) => m_compositeGroups[index];

    /// <summary>Until the board is complete, all items of a template are one group.</summary>
    public void InitItem(Item item)
    {
        CompositeGroup group = m_compositeGroups.Find(group => group.Template.Guid == item.TemplateId)
            ?? AddGroup(item.Template, ItemManager.GetComponent<CompositeItemData>(item).Value, new bool[SlotCount]);
        group.Mask[item.Address.Slot] = true;
    }

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        // Cutting comes first: it changes masks and adds groups, and both the indexes and the
        // drawing are taken from the finished cells.
        InitCompositionGroups();
        m_compositeGroups.ForEach(FillGroupInfo);
        m_compositeGroups.ForEach(Draw);
    }

    public void OnEventReceived(ref LinkDamageEvent evt) => ReceiveDamage(ref evt, BoardFlags.DisableReceiveLinkDamage);

    public void OnEventReceived(ref BombDamageEvent evt) => ReceiveDamage(ref evt, BoardFlags.DisableReceiveBombDamage);

    protected override void OnComponentAlive(ref ComponentAliveEvent<CompositeItem> evt)
    {
        // The listeners hang on the item, so ReceiveDamage hears of hits on composite items and
        // not of those on the rest of the board.
        EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item, Priority.High);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item, Priority.High);
        InitItem(evt.Item);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_compositeGroups.ForEach(DisposeCompositeGroup);
        m_compositeGroups.Clear();
    }

    private CompositeGroup AddGroup(ItemTemplate template, CompositeItemData data, bool[] mask)
    {
        m_compositeGroups.Add(new CompositeGroup(m_compositeGroups.Count, template, data, mask));
        return m_compositeGroups[^1];
    }

    /// <summary>Cuts the linear groups into runs of neighbours along their direction.</summary>
    private void InitCompositionGroups()
    {
        // Walks over a copy, because AddGroup lengthens the list inside the loop.
        foreach (CompositeGroup group in m_compositeGroups.ToArray())
        {
            if (group.Data is not { Form: CompositeItemForm.Linear, Direction: not CompositeItemDirection.None })
                continue;
            bool isRow = group.Data.Direction is CompositeItemDirection.Left or CompositeItemDirection.Right;
            // One mask is built per row or column and flood filled on its own, so cells of
            // adjacent lines can't join. On a board 9 wide, a row group with the cells 0, 1, 3 and
            // 9 gives three runs: 0 with 1, then 3, then 9.
            bool[][] runs =
            [
                .. from cell in @group.Cells
                   group cell by isRow ? cell / Width : cell % Width into line
                   orderby line.Key
                   from run in PathUtility.FindIslandsFloodFill([.. Enumerable.Range(0, SlotCount).Select(line.Contains)], Width, Height)
                   select run,
            ];
            if (runs.Length == 0)
            {
                EngineLog.Warning("Flood fill failed");
                return;
            }

            // The first run keeps the existing group and its index; the others get new groups with
            // the same template and data.
            group.Mask = runs[0];
            foreach (bool[] run in runs[1..])
                AddGroup(group.Template, group.Data, run);
        }
    }

    private void FillGroupInfo(CompositeGroup group)
    {
        foreach (int cell in group.Cells)
        {
            Item item = BoardManager.GetItem(cell, group.Template.Layer);
            // The component is replaced by a copy that differs in the index alone, and that index
            // is what leads a later hit back to this group.
            ItemManager.SetComponent(item, ItemManager.GetComponent<CompositeItemData>(item).Value with { GroupIndex = group.Index });
            group.HealthMask[cell] = true;
        }
    }

    private void Draw(CompositeGroup group)
    {
        m_ruleTileGraphicController.CreateGraphic(
            group.Template.GraphicDefinition.RuleTile,
            out GraphicHandle handle,
            Session.BoardViewManager.GetCornerWorldPosition(0),
            [.. group.Cells.Select(ToCoord)],
            (int)group.Template.Layer,
            scale: 1f);
        group.GHandle = handle;
        if (group.Data.DamageBehavior == CompositeItemDamageBehavior.Collective)
            DrawPieces(group);
        else if (group.Data.DamageBehavior == CompositeItemDamageBehavior.Cumulative)
            m_ruleTileGraphicController.SetColor(handle, m_cumulativeTint);
    }

    private void ReceiveDamage<T>(ref T evt, BoardFlags refusal)
        where T : struct, IEvent, IDamageEvent
    {
        // Marked before the checks, so that a hit that is refused below counts as consumed and
        // received too.
        evt.IsConsumed = true;
        evt.SetReceived();
        Item item = evt.TargetItem;
        if (!item.IsValid || item.Flags.ContainsAny(refusal))
            return;
        CompositeItemData data = ItemManager.GetComponent<CompositeItemData>(item).Value;
        // An item that came after the start belongs to no group.
        if (data.GroupIndex < 0 || !Session.ReportHit(item))
            return;
        CompositeGroup group = GetCompositeGroup(data.GroupIndex);
        switch (data.DamageBehavior)
        {
            case CompositeItemDamageBehavior.Collective:
                HandleCollectiveDamage(item, group);
                break;
            case CompositeItemDamageBehavior.Cumulative:
                HandleCumulativeDamage(group);
                break;
            case CompositeItemDamageBehavior.Individual:
                HandleIndividualDamage(item, group);
                break;
        }
    }

    private void HandleIndividualDamage(Item item, CompositeGroup group) => Break(group, [item.Address.Slot]);

    private void HandleCumulativeDamage(CompositeGroup group)
    {
        // A run of 3, 4 and 5 that points right loses 5 at the first hit, as the highest slot is
        // its end, and 3 and 4 together at the second. Pointing left, it loses 3 first.
        if (group.GetMaskSize() <= SmallestCumulativeSize)
            Break(group, group.Cells);
        else if (TryGetIndex(group.Mask, ascending: group.Data.Direction is not (CompositeItemDirection.Up or CompositeItemDirection.Right), out int end))
            Break(group, [end]);
    }

    /// <summary>The items go last, since the goal that one of them completes may end the session.</summary>
    private void Break(CompositeGroup group, ReadOnlySpan<int> cells)
    {
        // Held in a local because destroying an item may end the session; the last loop asks it
        // again before each item.
        GameSession session = Session;
        // Mask and tiles go before the items, so code that reacts to a destroyed item finds the
        // group already reduced.
        foreach (int cell in cells)
        {
            group.Mask[cell] = false;
            m_ruleTileGraphicController.UpdateGraphic(group.GHandle, null, ToCoord(cell));
        }

        if (group.GetMaskSize() == 0)
        {
            group.IsUsed = true;
            DisposeCompositeGroup(group);
        }

        foreach (int cell in cells)
        {
            if (session.IsCurrent && BoardManager.TryGetItem(cell, group.Template.Layer, out Item item))
                ItemManager.DestroyItem(item);
        }
    }

    private void DisposeCompositeGroup(CompositeGroup group)
    {
        // Both Break and DisposeInternal get here; without the flag a used-up group would release
        // its graphics twice.
        if (group.IsDisposed)
            return;
        group.IsDisposed = true;
        // Tweens are killed before the graphics are released, and without callbacks, so that none
        // runs on a group that is being taken down.
        group.TweenHandles.ForEach(GraphicManager.KillTweenNoCallbacks);
        foreach (GraphicHandle handle in group.GHandles.Values)
        {
            if (ObstacleGraphics.TryGet(handle, out SkeletalAnimatorHelper? piece) && piece.Exists())
                piece.ResetAnimator();
            Session.GraphicManager.ReleaseGraphic(handle);
        }

        group.GHandles.Clear();
        ReleaseArea(group);
    }

    private void ReleaseArea(CompositeGroup group)
    {
        Session.GraphicManager.ReleaseGraphic(group.GHandle);
        group.GHandle = default;
    }
}
