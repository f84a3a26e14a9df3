/*
 * Turns damage to a bottle into a graphic that flies to a map cell and opens it. OnComponentAlive
 * listens for both kinds of damage and registers the bottle with the TreasureMapController.
 * ReceiveDamage destroys the bottle and takes a target from the controller's queue, and SpawnItem
 * flies there and ends with a CollectItemEvent for the piece in that cell. The target leaves the
 * queue when the bottle breaks, not on arrival, so a bottle broken during a flight gets the next
 * cell.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.Composite;

/// <summary>Lets hits break bottles, and sends what was in each to the next cell of a map that waits for it.</summary>
public sealed class TreasureMapBottleComponentManager : ComponentSystem<TreasureMapBottle>, IEventHandler<LinkDamageEvent>, IEventHandler<BombDamageEvent>
{
    /// <summary>
    /// The detour is drawn between -0.6 and 0.6, so a path may bend to either side.
    /// </summary>
    private const float WidestDetour = 0.6f;
    private const int PathSamples = 64;

    /// <summary>In seconds.</summary>
    [Designer(Min = 0.01, Max = 3)]
    private float m_moveToSlotDuration = 1f;

    [Designer]
    private JTEase m_moveToSlotEase = JTEase.InOutQuad;

    /// <summary>Data may set it, but nothing depends on it.</summary>
    [Designer]
    private float m_scaleMultiplier = 1.2f;

    private TreasureMapController m_treasureController = null!;

    [PublicAPI]
    public float ScaleMultiplier => m_scaleMultiplier;

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        boardContainer.Bind(this);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_treasureController = boardContainer.Resolve<TreasureMapController>();
    }

    public void OnEventReceived(ref LinkDamageEvent evt) => ReceiveDamage(ref evt);

    public void OnEventReceived(ref BombDamageEvent evt) => ReceiveDamage(ref evt);

    protected override void OnComponentAlive(ref ComponentAliveEvent<TreasureMapBottle> evt)
    {
        EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item, Priority.High);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item, Priority.High);
        m_treasureController.AddToLvl1Bottles(evt.Item);
    }

    /// <summary>A hit that is weaker than the bottle's level leaves no trace.</summary>
    private void ReceiveDamage<T>(ref T evt)
        where T : struct, IEvent, IDamageEvent
    {
        GameSession session = Session;
        Item bottle = evt.TargetItem;
        if (!bottle.IsValid)
            return;
        TreasureMapBottleData data = ItemManager.GetComponent<TreasureMapBottleData>(bottle).Value;
        // Consumed before the checks below, so that a hit that is too weak is used up as well.
        evt.IsConsumed = true;
        evt.SetReceived();
        // ReportHit is asked first and so hears of weak hits too. Damage 1 on a bottle of level 2
        // ends here, while damage 2 breaks it.
        if (!session.ReportHit(bottle) || evt.Damage < bottle.Level)
            return;
        int slot = bottle.Address.Slot;
        // Slot and position are read while the bottle exists. The graphic's position is preferred,
        // since a bottle may be drawn away from its cell.
        Vector3 position = session.GraphicManager.TryGetOwnedHandle(bottle, out GraphicHandle graphic)
            ? session.GraphicManager.GetPosition(graphic)
            : session.BoardViewManager.GetSlotWorldPosition(slot);
        // Done before the bottle is destroyed, so that the controller's list does not keep an item
        // that is gone.
        m_treasureController.RemoveFromBottles(bottle);
        ItemManager.DestroyItem(bottle);
        // With an empty queue the bottle breaks and nothing flies.
        if (session.IsCurrent && m_treasureController.TryGetFromQueue(out int target))
            SpawnItem(position + new Vector3(data.XOffset, data.YOffset, 0f), slot, target, data).Forget();
    }

    /// <summary>The cell opens in any case: no other bottle will come for it.</summary>
    private async Promise SpawnItem(Vector3 start, int slot, int target, TreasureMapBottleData data)
    {
        GameSession session = Session;
        using DisposableInstability instability = session.StabilityManager.AddInstability(this);
        // Declared outside the try block, because the finally block needs them even if the
        // template or the graphic could not be had. They are then still at their defaults.
        GraphicHandle graphic = default;
        ChainId chain = default;
        try
        {
            ItemTemplate template = GetItemTemplate(data.SpawnTemplate);
            chain = template.ChainId;
            session.GraphicManager.CreateItemGraphic(slot, template, out graphic);
            // Without a graphic there is no flight, and the cell opens at once.
            if (graphic.IsValid)
                await AnimatePath(graphic, start, session.BoardViewManager.GetSlotWorldPosition(target));
        }
        finally
        {
            // Reached after a failed flight too, but a slot means nothing to a session that is
            // over.
            if (session.IsCurrent)
                OnMoveAnimationCompleted(target, graphic, chain);
        }
    }

    private TweenHandle AnimatePath(GraphicHandle graphic, Vector3 start, Vector3 end)
    {
        GraphicManager graphics = Session.GraphicManager;
        // The graphic was created for the bottle's slot, so it is moved to the offset start before
        // the path begins.
        graphics.SetPosition(graphic, start, updateNow: true);
        graphics.BringToFront(graphic);
        using UList<Vector3> points = PathGenerator.GeneratePathBezier(
            start, end, RandomCache.Next(-WidestDetour, WidestDetour), -Vector3.UnitZ, Allocator.Temp, PathSamples);
        return graphics.AnimatePath(graphic, new TweenPathData(points, TweenPathDurationMode.DistanceBased), m_moveToSlotDuration, m_moveToSlotEase);
    }

    private void OnMoveAnimationCompleted(int targetSlot, GraphicHandle graphic, ChainId chain)
    {
        Session.GraphicManager.ReleaseGraphic(graphic);
        // The result is not checked, because the controller ignores an event whose item is not
        // valid.
        BoardManager.TryGetItem(targetSlot, Layer.Overlay, out Item piece);
        EventManager.SendEvent(new CollectItemEvent(piece, chain));
    }
}
