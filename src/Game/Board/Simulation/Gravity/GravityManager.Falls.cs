using System.Numerics;
using System.Runtime.InteropServices;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Simulation;

/// <content>How items fall: from cell to cell, faster and faster, and never through each other.</content>
public sealed partial class GravityManager
{
    /// <summary>Keeps rounding from ending a fall in the cell above.</summary>
    private const float Tolerance = 0.0001f;

    private readonly Dictionary<Item, FallState> m_fallStates = new(InitialCapacity);
    private readonly List<(Item Item, int PreviousCell)> m_startedFalls = new(InitialCapacity);

    /// <summary>How far an item has to be below a cell before the next one may set out for it, in cells.</summary>
    [Designer]
    private FloatVariable m_freeSourceDistance = null!;

    /// <summary>In cells per second; nothing falls more slowly.</summary>
    [Designer]
    private FloatVariable m_initialSpeed = null!;

    /// <summary>In cells per second.</summary>
    [Designer]
    private FloatVariable m_maxSpeed = null!;

    /// <summary>In cells per second².</summary>
    [Designer]
    private FloatVariable m_acceleration = null!;

    [Designer(Min = 0, Max = 1)]
    private float m_diagonalSpeedMultiplier = 0.70710677f;

    [Designer(Min = 0)]
    private float m_diagonalAccelerationMultiplier = 0.1f;

    /// <summary>How much of an item's speed is left to those that follow it.</summary>
    [Designer(Min = 0, Max = 1)]
    private float m_stickyDrag = 0.9f;

    /// <summary>As <see cref="m_stickyDrag"/>, for items that fall into the board.</summary>
    [Designer(Min = 0, Max = 1)]
    private float m_spawnDrag = 0.9f;

    /// <summary>How close an item comes to the one below it, in cells.</summary>
    [Designer(Min = 0, Max = 1)]
    private float m_collisionThreshold = 0.9f;

    /// <summary>The share of the lower item's speed that is left to one that has caught up with it.</summary>
    [Designer(Min = 0, Max = 1)]
    private float m_collisionDrag = 0.25f;

    [Designer]
    private FloatVariable m_fallScalingExponent = null!;

    /// <summary>The height of an item at full speed.</summary>
    [Designer]
    private FloatVariable m_fallScalingMultiplier = null!;

    /// <summary>A factor for the acceleration, from the lowest speed at 0 to the highest at 1.</summary>
    [Designer]
    private Curve m_gravityOverSpeed = Curve.Constant(1f);

    /// <summary>How far an item leans when it slides aside.</summary>
    [Designer]
    private float m_diagonalRotationAngles = 30f;

    /// <summary>In degrees per second, at full speed.</summary>
    [Designer(Min = 0)]
    private float m_diagonalRotationSpeed = 180f;

    private float m_freeSourceDistanceValue;
    private float m_initialSpeedValue;
    private float m_maxSpeedValue;
    private float m_fallScalingExponentValue;
    private float m_fallScalingMultiplierValue;

    /// <summary>How fast the next item starts into each cell, in cells per second.</summary>
    private float[] m_stickySpeeds = [];

    /// <summary>Cells that an item has only just left.</summary>
    private bool[] m_disabledFallStartTargets = [];

    public bool IsFalling(Item item) => m_fallStates.ContainsKey(item);

    [PublicAPI]
    public bool IsFallingOrBouncing(Item item) => IsFalling(item) || m_bounceStates.ContainsKey(item);

    /// <summary>Whether an item has only just left the slot, so that nothing may follow yet.</summary>
    public bool IsDisabledFallStartTarget(int slot) => m_disabledFallStartTargets[slot];

    /// <summary>Whether a falling item would go on from its cell as the board is now.</summary>
    [PublicAPI]
    public bool PredictWillContinueFall(Item item) => TryGetTarget(item, first: false, out _);

    /// <summary>How fast the next item starts into the slot, in cells per second.</summary>
    public float GetStickySpeed(int slot) => m_stickySpeeds[slot];

    public void SetStickySpeed(int slot, float speed) => m_stickySpeeds[slot] = speed;

    /// <summary>What is left of an item's speed to the one that follows it.</summary>
    public float ApplyStickyDrag(float speed) => float.Lerp(m_initialSpeedValue, speed, m_stickyDrag);

    /// <summary>What is left of an item's speed to one that follows it into the board.</summary>
    public float ApplySpawnDrag(float speed) => float.Lerp(m_initialSpeedValue, speed, m_spawnDrag);

    /// <summary>Lets an item that has just been put into its slot fall in from the cell above.</summary>
    public void AnimateSpawnedItem(Item spawnedItem)
    {
        int slot = spawnedItem.Address.Slot;
        Vector2Int cell = ToCoord(slot);
        BeginFall(spawnedItem, new FallState(
            m_graphicManager.GetOwnedHandle(spawnedItem),
            ApplySpawnDrag(GetStickySpeed(slot)),
            m_acceleration,
            cell with { Y = cell.Y + 1 },
            cell));
    }

    /// <summary>Straightens an item whose fall was cut short.</summary>
    [PublicAPI]
    public async Promise FadeOutRotationAsync(FallState fall)
    {
        const float Seconds = 0.1f;
        if (fall.RotationOffsetHandle is not { } offset)
            return;

        for (float time = TimeUtility.ClampedDeltaTime; time < Seconds; time += TimeUtility.ClampedDeltaTime)
        {
            float x = time / Seconds;
            SetRotation(offset, fall.Rotation * (1f - (x * x * (3f - (2f * x)))));
            if (!await Session.NextFrameAsync() || !m_graphicManager.RotationOffset.IsValid(offset))
                return;
        }

        m_graphicManager.RotationOffset.TryRemove(offset);
    }

    private void PrepareFalls()
    {
        // Beyond a whole cell it would depend on the frame rate whether a column goes on falling.
        m_freeSourceDistanceValue = Math.Clamp(m_freeSourceDistance, 0f, 1f);
        m_initialSpeedValue = m_initialSpeed;
        m_maxSpeedValue = Math.Max(m_maxSpeed, m_initialSpeedValue);
        m_fallScalingExponentValue = m_fallScalingExponent;
        m_fallScalingMultiplierValue = m_fallScalingMultiplier;
        m_stickySpeeds = new float[SlotCount];
        m_stickySpeeds.AsSpan().Fill(m_initialSpeedValue);
        m_diagonalDirections = new int[SlotCount];
        m_diagonalDirections.AsSpan().Fill(1);
        m_disabledFallStartTargets = new bool[SlotCount];
    }

    private void ScanNewItems()
    {
        // Each item moves before the next one is looked at, and always to a slot that has been looked at already.
        for (int slot = Width; slot < SlotCount; slot++)
        {
            if (CanStartFall(slot, out Item item) && TryGetTarget(item, first: true, out int target) && StartFall(item, slot, target))
                m_startedFalls.Add((item, slot));
        }

        EventManager eventManager = Session.EventManager;
        for (int i = 0; i < m_startedFalls.Count; i++)
        {
            (Item item, int previousCell) = m_startedFalls[i];
            ItemFallStartEvent start = new(item, previousCell);
            if (item.IsValid)
                eventManager.SendToItemBroadcast(ref start, item, sendToSlot: true);
            if (!item.IsValid)
                continue;
            ItemFallStepEvent step = new(item, srcIndex: null, item.Address.Slot);
            eventManager.SendToItemBroadcast(ref step, item, sendToSlot: true);
        }

        m_startedFalls.Clear();
    }

    private bool CanStartFall(int slot, out Item item) =>
        m_boardManager.TryGetItem(slot, Layer.Default, out item)
        && (m_boardManager.GetSlotEnabled(slot) || m_boardManager.GetSlotFallThrough(slot))
        && !m_boardManager.AnyFlags(slot, BoardFlags.DisableSlotFall)
        && !item.Flags.ContainsAny(BoardFlags.DisableSelfFall)
        && item is { Width: <= 1, Height: <= 1 }
        && !IsFalling(item);

    private bool StartFall(Item item, int source, int target)
    {
        if (!m_graphicManager.TryGetOwnedHandle(item, out GraphicHandle gHandle))
            return false;
        MoveItem(item, target);
        float speed = m_stickySpeeds[target];
        LeaveSpeed(source, speed);
        LeaveSpeed(target, speed);
        m_disabledFallStartTargets[source] = true;
        FallState fall = new(gHandle, speed, m_acceleration, ToCoord(source), ToCoord(target));
        if (m_bounceStates.Remove(item, out BounceState bounce))
        {
            ReleaseLandingCell(ref bounce);
            fall.RotationOffsetHandle = bounce.RotationOffsetHandle;
            fall.Rotation = GetRotation(bounce);
        }

        BeginFall(item, fall);
        return true;
    }

    private void BeginFall(Item item, in FallState fall)
    {
        // The stretch of a fall is gravity's own.
        SetSquashStretchEnabled(fall.GHandle, false);
        m_fallStates[item] = fall;
        if (m_blurEnabled)
            BlurAsync(item, fall.GHandle).Forget();
    }

    private void UpdateFalls(float dt)
    {
        foreach ((Item item, FallState fall) in m_fallStates)
            m_order.Add((fall.DestinationCell.X + (fall.DestinationCell.Y * Width), item));
        m_order.Sort(static (a, b) => a.Slot.CompareTo(b.Slot));
        for (int i = 0; i < m_order.Count; i++)
        {
            Item item = m_order[i].Item;
            if (!item.IsValid)
                ForgetItem(item);
            else if (IsFalling(item))
                UpdateFall(item, dt);
        }

        m_order.Clear();
    }

    private void UpdateFall(Item item, float dt)
    {
        ref FallState fall = ref CollectionsMarshal.GetValueRefOrNullRef(m_fallStates, item);
        Advance(ref fall, dt);
        KeepDistance(ref fall);
        Tilt(ref fall, dt);
        if (fall.SourceCell.Y < Height && fall.Position <= fall.SourceCell.Y - m_freeSourceDistanceValue)
        {
            OpenSource(fall);
            m_boardManager.IncrementVersion();
        }

        if (fall.Position >= fall.DestinationCell.Y - Tolerance)
        {
            Show(fall);
            return;
        }

        if (!TryGetTarget(item, first: false, out int target))
        {
            StopFall(item);
            return;
        }

        int source = item.Address.Slot;
        ContinueFall(item, ref fall, target);
        Show(fall);
        ItemFallStepEvent step = new(item, source, target);
        Session.EventManager.SendToItem(ref step, item, sendToSlot: true);
    }

    private void Advance(ref FallState fall, float dt)
    {
        // Half of the acceleration before the step and half after it: the way hardly depends on the length of the frames.
        float gain = dt * 0.5f * fall.Acceleration * m_gravityOverSpeed.Evaluate(GetNormalizedSpeed(fall));
        float way = dt;
        if (fall.IsDiagonal)
        {
            gain *= m_diagonalAccelerationMultiplier;
            way *= m_diagonalSpeedMultiplier;
        }

        float speed = ClampSpeed(fall.Speed + gain);
        fall.Position -= speed * way;
        fall.Speed = ClampSpeed(speed + gain);
    }

    private void KeepDistance(ref FallState fall)
    {
        if (!ToIndex(fall.DestinationCell.X, fall.DestinationCell.Y - 1, out int below)
            || !m_boardManager.TryGetItem(below, Layer.Default, out Item lowerItem)
            || !m_fallStates.TryGetValue(lowerItem, out FallState lower)
            || fall.Position - lower.Position >= m_collisionThreshold)
        {
            return;
        }

        fall.Speed = lower.Speed * m_collisionDrag;
        fall.Position = lower.Position + m_collisionThreshold + Tolerance;
    }

    private void Tilt(ref FallState fall, float dt)
    {
        if (!fall.IsDiagonal && fall.RotationOffsetHandle is null)
            return;
        float goal = m_diagonalRotationAngles * (fall.DestinationCell.X - fall.SourceCell.X);
        fall.Rotation = FMath.MoveTowards(fall.Rotation, goal, GetNormalizedSpeed(fall) * m_diagonalRotationSpeed * dt);
        fall.RotationOffsetHandle ??= m_graphicManager.RotationOffset.Create(fall.GHandle);
        SetRotation(fall.RotationOffsetHandle.Value, fall.Rotation);
    }

    private void ContinueFall(Item item, ref FallState fall, int target)
    {
        Vector2Int passed = fall.DestinationCell;
        bool wasDiagonal = fall.IsDiagonal;
        LeaveSpeed(item.Address.Slot, fall.Speed);
        MoveItem(item, target);
        fall.SourceCell = passed;
        fall.DestinationCell = ToCoord(target);
        if (fall.IsDiagonal == wasDiagonal)
            return;
        // What the item has gone too far counts for the new direction.
        float top = MathF.Ceiling(fall.Position);
        fall.Position = top - ((top - fall.Position) * (wasDiagonal ? 1.414f : 0.707f));
    }

    private void StopFall(Item item)
    {
        m_fallStates.Remove(item, out FallState fall);
        int slot = item.Address.Slot;
        m_stickySpeeds[slot] = m_initialSpeedValue;
        EnterBounce(item, slot, fall);
        ItemFallEndEvent end = new(item);
        Session.EventManager.SendToItemBroadcast(ref end, item, sendToSlot: true);
    }

    private void Show(in FallState fall)
    {
        float progress = Math.Clamp(fall.SourceCell.Y - fall.Position, 0f, 1f);
        float x = float.Lerp(fall.SourceCell.X, fall.DestinationCell.X, progress);
        Show(fall.GHandle, x, fall.Position, GetStretch(fall.Speed));
    }

    /// <summary>Shows an item that is taller than usual and as much thinner.</summary>
    private void Show(GraphicHandle gHandle, float x, float y, float stretch)
    {
        if (!gHandle.IsValid)
            return;
        m_graphicManager.SetScale(gHandle, new Vector2(MathF.Sqrt(1f / stretch), stretch));
        m_graphicManager.SetPosition(gHandle, new Vector3(x, y + stretch - 1f, 0f));
    }

    private void SetRotation(OffsetHandle handle, float degrees)
    {
        if (m_graphicManager.RotationOffset.IsValid(handle))
            m_graphicManager.RotationOffset.SetValue(handle, Rotations.FromDegrees(degrees));
    }

    private void MoveItem(Item item, int target)
    {
        m_boardManager.RemoveItem(item);
        m_boardManager.SetItem(new ItemAddress(target, item.Layer), item, isInternal: true);
    }

    private void OpenSource(in FallState fall)
    {
        if (ToIndex(fall.SourceCell, out int source))
            m_disabledFallStartTargets[source] = false;
    }

    /// <summary>Lets the next item start into the cell nearly as fast. Pipes take them in one by one.</summary>
    private void LeaveSpeed(int slot, float speed)
    {
        if (!IsPipe(slot))
            SetStickySpeed(slot, ApplyStickyDrag(speed));
    }

    private float ClampSpeed(float speed) => Math.Clamp(speed, m_initialSpeedValue, m_maxSpeedValue);

    private float GetNormalizedSpeed(in FallState fall) => m_maxSpeedValue > m_initialSpeedValue
        ? Math.Clamp((fall.Speed - m_initialSpeedValue) / (m_maxSpeedValue - m_initialSpeedValue), 0f, 1f)
        : 0f;

    private float GetStretch(float speed) =>
        1f + ((m_fallScalingMultiplierValue - 1f) * MathF.Pow(speed / m_maxSpeedValue, m_fallScalingExponentValue));
}
