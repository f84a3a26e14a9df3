/*
 * Makes booster items bob by writing a position offset for each on every board update. Items come
 * in through the graphics and creation events, and each then gets listeners of its own for falling
 * and destruction. A fall only changes the target of a blend between 0 and 1, and the update moves
 * the blend towards it and scales the bobbing by it. An entry leaves the list when its item is
 * destroyed or its offset handle is no longer valid.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Lets special pieces float while they stand still.</summary>
[After<BoardInitializer>("whose first items it hears of until the same step of its own")]
public sealed class BoosterHoverSystem :
    GameSystem<BoosterHoverSystem>,
    IEventHandler<InitializeGraphicsEvent>,
    IEventHandler<ItemCreatedEvent>,
    IEventHandler<BoardUpdateEvent>,
    IEventHandler<WillDestroyItemEvent>,
    IEventHandler<ItemFallStartEvent>,
    IEventHandler<ItemFallEndEvent>
{
    /// <summary>
    /// Holds structs, so a change must go through a span of the list and not through a copy. An
    /// item is in it once at most.
    /// </summary>
    private readonly List<BoosterHoverVFX> m_active = new(32);

    /// <summary>How quickly the floating begins.</summary>
    [Designer(Min = 0)]
    private float m_syncSharpness = 10f;

    /// <summary>How quickly it ends in a fall.</summary>
    [Designer(Min = 0)]
    private float m_desyncSharpness = 5f;

    /// <summary>In cells.</summary>
    [Designer]
    private float m_strength = 0.1f;

    /// <summary>Cycles a second.</summary>
    [Designer(Min = 0)]
    private float m_frequency = 0.5f;

    /// <summary>Only its direction counts.</summary>
    [Designer]
    private Vector3 m_offset;

    [Designer]
    private Curve m_cycleCurve = Curve.Empty;

    [Designer]
    private bool m_synchronizeAllBoosters = true;

    /// <summary>
    /// Worked out once in OnCreate, so a later change of the offset doesn't show until then.
    /// </summary>
    private Vector3 m_offsetNormalized;

    /// <summary>Since the session began: pieces start from where they float, and a level must go the same way whenever it is played.</summary>
    private double m_seconds;

    public override void OnCreate(GameSession session)
    {
        base.OnCreate(session);
        // A vector of no length can't be normalized without giving NaN, so it becomes zero and
        // nothing moves. An offset of (0, 2, 0) becomes (0, 1, 0).
        m_offsetNormalized = m_offset.Length() > 0.00001f ? Vector3.Normalize(m_offset) : Vector3.Zero;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        // Only the events that concern the whole board are asked for here; TryAddItem asks for the
        // other three item by item.
        eventManager.AddListener<ItemCreatedEvent>(this, Priority.Low);
        eventManager.AddListener<BoardUpdateEvent>(this, Priority.VeryLow);
        eventManager.AddListener<InitializeGraphicsEvent>(this, Priority.VeryLow);
    }

    public override void LateInitialize(GameSession session)
    {
        base.LateInitialize(session);
        // The first items are in by now, and later ones come through ItemCreatedEvent.
        session.EventManager.RemoveListener<InitializeGraphicsEvent>(this);
    }

    /// <summary>Takes only special pieces that have a graphic.</summary>
    public void TryAddItem(Item item)
    {
        // The search keeps an item that both events report from getting two offsets.
        if (!item.IsValid || !item.Flags.ContainsAny(BoardFlags.Booster) || IndexOf(item) >= 0
            || !Session.GraphicManager.TryGetOwnedHandle(item, out GraphicHandle graphic))
        {
            return;
        }

        m_active.Add(new BoosterHoverVFX(item, Session.GraphicManager.PositionOffset.Create(graphic), m_seconds));
        Session.EventManager.AddItemListener<WillDestroyItemEvent>(this, item);
        Session.EventManager.AddItemListener<ItemFallStartEvent>(this, item);
        Session.EventManager.AddItemListener<ItemFallEndEvent>(this, item);
    }

    public void OnEventReceived(ref InitializeGraphicsEvent evt) => TryAddItem(evt.Item);

    public void OnEventReceived(ref ItemCreatedEvent evt) => TryAddItem(evt.Item);

    public void OnEventReceived(ref ItemFallStartEvent evt) => SetTarget(evt.Item, 0f);

    public void OnEventReceived(ref ItemFallEndEvent evt) => SetTarget(evt.Item, 1f);

    public void OnEventReceived(ref WillDestroyItemEvent evt)
    {
        // The last entry takes the freed place, so an index doesn't stay good after a removal.
        if (IndexOf(evt.Item) is >= 0 and int index)
            m_active.RemoveAtSwapBack(index);
    }

    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        PositionOffsetManager offsets = Session.GraphicManager.PositionOffset;
        m_seconds += evt.DeltaTime;
        // Runs backwards because a removal moves the last entry into the gap, and that one has had
        // its turn already.
        for (int i = m_active.Count - 1; i >= 0; i--)
        {
            // A reference, so that the new blend value lands in the list. Nothing may be added
            // while it is in use.
            ref BoosterHoverVFX hover = ref CollectionsMarshal.AsSpan(m_active)[i];
            if (!offsets.IsValid(hover.PositionOffsetHandle))
            {
                m_active.RemoveAtSwapBack(i);
                continue;
            }

            // Rising uses one speed and falling the other. Once the target is reached the choice
            // doesn't matter.
            float sharpness = hover.SyncPercentage < hover.SyncPercentageTarget ? m_syncSharpness : m_desyncSharpness;
            // Covers a share of what is left: at sharpness 10 and a step of 0.02 seconds it goes
            // from 0 to 0.2 and then to 0.36. The cap at 1 keeps a long step from overshooting the
            // target.
            hover.SyncPercentage = float.Lerp(hover.SyncPercentage, hover.SyncPercentageTarget, Math.Min(sharpness * evt.DeltaTime, 1f));
            // In step, all pieces share one phase; otherwise the time of creation shifts each. At
            // 0.5 cycles a second, a piece added at second 1 is half a cycle away from one added
            // at 0.
            double phase = (m_synchronizeAllBoosters ? m_seconds : m_seconds + hover.CreatedTime) * m_frequency;
            // The whole cycles are cut off in double, so the float stays precise in a long
            // session. A curve value of 0.5 with a strength of 0.1 and a full blend gives 0.05.
            float distance = m_cycleCurve.Evaluate((float)(phase % 1d)) * m_strength * hover.SyncPercentage;
            offsets.SetValue(hover.PositionOffsetHandle, m_offsetNormalized * distance);
        }
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_active.Clear();
        // The clock starts again at zero, so the next session floats in the same way.
        m_seconds = 0d;
    }

    private int IndexOf(Item item)
    {
        for (int i = 0; i < m_active.Count; i++)
        {
            // An entry whose item is no longer valid is passed over and matches nothing.
            if (m_active[i].Item.IsValid && m_active[i].Item.Equals(item))
                return i;
        }

        return -1;
    }

    private void SetTarget(Item item, float target)
    {
        // Items that don't float are ignored. The blend itself isn't touched, so a piece eases
        // into and out of a fall instead of jumping.
        if (IndexOf(item) is >= 0 and int index)
            CollectionsMarshal.AsSpan(m_active)[index].SyncPercentageTarget = target;
    }

    private record struct BoosterHoverVFX(Item Item, OffsetHandle PositionOffsetHandle, double CreatedTime)
    {
        /// <summary>How much it floats, from 0 to 1.</summary>
        public float SyncPercentage { get; set; }

        /// <summary>
        /// Starts at 1 while the blend starts at 0, so a new piece fades into its floating without
        /// waiting for an event.
        /// </summary>
        public float SyncPercentageTarget { get; set; } = 1f;
    }
}
