using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials;

/// <summary>Fires rockets.</summary>
public sealed class MatchRocketComponentManager : ComponentInteractionSystem<MatchRocket>, IEventHandler<BombDamageEvent>
{
    /// <summary>What <see cref="WillDestroyItemEvent.Reason"/> is for items that a rocket destroys.</summary>
    private const int DefaultReason = -997;

    /// <summary>In cells, on each side.</summary>
    private const int Reach = 16;
    private const int RatedReach = 12;

    /// <summary>A rocket is felt for so many cells, however short its line is.</summary>
    private const int MinVibrationCount = 6;

    /// <summary>How far around a flying half the items make way, and by how much; in cells.</summary>
    private const float WakeRadius = 2f;
    private const float WakeStrength = 0.1f;

    /// <summary>The seconds in which the halves leave the screen.</summary>
    private const float LingerDuration = 2f;

    private BombDamageDealer m_bombDamageDealer = null!;
    private ForceFieldManager m_forceFieldManager = null!;

    /// <summary>Played for every cell that the rocket passes.</summary>
    [Designer]
    private VibrationPreset? m_hitVibration;

    [Designer]
    private bool m_applyDefaultDestroyedCellFallDelay = true;

    /// <summary>The rockets that others fire are like these items.</summary>
    [Designer]
    private ItemTemplate m_rocketVerticalItemTemplate = null!;

    /// <inheritdoc cref="m_rocketVerticalItemTemplate"/>
    [Designer]
    private ItemTemplate m_rocketHorizontalItemTemplate = null!;

    public MatchRocketData DefaultVerticalData => new(Orientation.Vertical, m_rocketVerticalItemTemplate.GetComponent<MatchRocket>().Speed);

    public MatchRocketData DefaultHorizontalData => new(Orientation.Horizontal, m_rocketHorizontalItemTemplate.GetComponent<MatchRocket>().Speed);

    protected override bool UseMoveOnInteraction => true;

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        boardContainer.Bind(this);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_bombDamageDealer = boardContainer.Resolve<BombDamageDealer>();
        m_forceFieldManager = boardContainer.Resolve<ForceFieldManager>();
    }

    /// <summary>Fires a rocket item.</summary>
    /// <param name="fromIndex">The cells that the action came from.</param>
    public void UseItem(Item item, int[]? fromIndex)
    {
        MatchRocketData data = ItemManager.GetComponent<MatchRocketData>(item).Value;
        int slot = item.Address.Slot;
        Session.GraphicManager.TryReleaseOwnership(item, out GraphicHandle graphic);
        ItemManager.DestroyItem(item);
        UseRocket(slot, data, graphic, DefaultReason, fromIndex, singleRocketItem: true);
    }

    /// <inheritdoc cref="UseRocketAsync"/>
    public void UseRocket(
        int cellIndex, MatchRocketData data, GraphicHandle gHandle = default,
        int reason = DefaultReason, int[]? fromIndex = null, bool singleRocketItem = false) =>
        UseRocketAsync(cellIndex, data, gHandle, reason, fromIndex, singleRocketItem).Forget();

    /// <summary>Fires a plain rocket where no item stands.</summary>
    [PublicAPI]
    public void UseRocket(int cellIndex, Orientation orientation, float speed) => UseRocket(cellIndex, new MatchRocketData(orientation, speed));

    /// <summary>Fires a rocket where no item stands; beside the board nothing happens. Ends when nothing more is to be seen.</summary>
    /// <param name="gHandle">Taken over; a graphic is made unless it is valid.</param>
    /// <param name="reason">Tells listeners of destroyed items what it was.</param>
    /// <param name="fromIndex">The cells that the action came from.</param>
    /// <param name="singleRocketItem">Whether the rocket gathers itself first.</param>
    public async Promise UseRocketAsync(
        int cellIndex, MatchRocketData data, GraphicHandle gHandle = default,
        int reason = DefaultReason, int[]? fromIndex = null, bool singleRocketItem = false)
    {
        if (!BoardManager.CheckSlot(cellIndex))
            return;
        GameSession session = Session;
        GraphicManager graphics = session.GraphicManager;
        if (!gHandle.IsValid)
        {
            gHandle = CreateGraphic(data);
            graphics.SetPosition(gHandle, session.BoardViewManager.GetSlotWorldPosition(cellIndex), updateNow: true);
        }

        using (session.StabilityManager.AddInstability(this))
        {
            BoardManager.AddFlags(cellIndex, BoardFlags.DisableSlotFall);
            MatchRocketBehaviour rocket = ((PoolObject)graphics.GetGraphic(gHandle).Target!).GetReference<MatchRocketBehaviour>()!;
            if (!await session.WaitAsync(rocket.AnimateRocketAsync(data.Speed, data.Orientation.ToDirection(), singleRocketItem)))
                return;
            BoardManager.RemoveFlags(cellIndex, BoardFlags.DisableSlotFall);
            if (!await session.WaitAsync(ClearLineAsync(cellIndex, data, reason, fromIndex)))
                return;
        }

        if (await session.WaitAsync(LingerDuration))
            graphics.ReleaseGraphic(gHandle);
    }

    /// <summary>Makes the graphic of a rocket that is no item. The caller releases it.</summary>
    public GraphicHandle CreateGraphic(MatchRocketData data)
    {
        PoolTemplate template = data.Orientation switch
        {
            Orientation.Horizontal => MatchRocketBehaviour.HorizontalTemplate,
            Orientation.Vertical => MatchRocketBehaviour.VerticalTemplate,
            _ => throw new ArgumentOutOfRangeException(nameof(data), data.Orientation, "No rocket flies there."),
        };
        Session.GetSystem<PrefabGraphicController>()!.CreateGraphic(template, 1, out GraphicHandle handle);
        return handle;
    }

    /// <summary>How much the rocket would hit now.</summary>
    public float GetPotentialHitScore(Item item) =>
        PropellerSolver.GetPotentialHitScore<MatchRocketData>(Session, item, static data => new RangeParameters(data.DistanceType, 0, RatedReach));

    /// <summary>The rocket leaves the event to the items below it.</summary>
    public void OnEventReceived(ref BombDamageEvent evt)
    {
        EventManager.SendEvent(new BoosterTriggeredEvent(evt.TargetItem, BoosterTriggerType.Damage));
        UseItem(evt.TargetItem, [evt.TargetSlot]);
    }

    protected override void OnComponentAlive(ref ComponentAliveEvent<MatchRocket> evt)
    {
        base.OnComponentAlive(ref evt);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item);
    }

    protected override void OnInteraction(ref InteractItemCommand evt)
    {
        evt.IsConsumed = true;
        EventManager.SendEvent(new BoosterTriggeredEvent(evt.Item, evt.IsInternal ? BoosterTriggerType.Other : BoosterTriggerType.Input));
        UseItem(evt.Item, [evt.FromIndex]);
    }

    /// <summary>The damage keeps pace with the halves.</summary>
    private async Promise ClearLineAsync(int cellIndex, MatchRocketData data, int reason, int[]? fromIndex)
    {
        GameSession session = Session;
        float secondsPerCell = 1f / data.Speed;
        BlastOptions options = new()
        {
            DelayFallAfterDestroy = m_applyDefaultDestroyedCellFallDelay,
            Reason = reason == -1 ? DefaultReason : reason,
            OriginCells = fromIndex,
        };
        Promise damage = m_bombDamageDealer.ApplyBombDamage(
            cellIndex, new RangeParameters(data.DistanceType, 0, Reach), damage: 1, default, secondsPerCell, options);
        Vector2Int direction = data.Orientation.ToDirection();
        Vector3 step = new(direction.X, direction.Y, 0f);
        ForceField wake1 = CreateWake(cellIndex);
        ForceField wake2 = CreateWake(cellIndex);
        using (m_forceFieldManager.AddField(wake1))
        using (m_forceFieldManager.AddField(wake2))
        {
            for (int i = 0; !damage.GetAwaiter().IsCompleted || i < MinVibrationCount; i++)
            {
                NorbelVibration.Vibrate(m_hitVibration);
                if (!await session.WaitAsync(secondsPerCell))
                    break;
                wake1.Origin += step;
                wake2.Origin -= step;
                m_forceFieldManager.Position.UpdateField(wake1);
                m_forceFieldManager.Position.UpdateField(wake2);
            }
        }

        await damage;
    }

    private ForceField CreateWake(int cellIndex) => new(m_forceFieldManager.Position)
    {
        Origin = Session.BoardViewManager.GetSlotWorldPosition(cellIndex),
        MaxDistance = WakeRadius,
        Strength = new Vector4(WakeStrength),
        FalloffCurve = m_forceFieldManager.RippleFalloff,
    };
}
