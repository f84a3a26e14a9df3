/*
 * Sends the load of a destroyed spawner to other cells. ReleaseAsync looks for target cells,
 * corrects the hit statistics for them and starts one SpawnItem flight per cell; between searches
 * it waits for the board to settle. A cell is closed to further searches while
 * m_slotInUseForSpawnItems lists it or it carries DisableDefaultAction, and SpawnItem lifts both
 * when its flight ends. Each flight also keeps the board unstable until its landing animation is
 * over.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.Obstacles;

public sealed partial class ItemSpawnComponentManager
{
    /// <summary>Hold a cell still while an item flies to it.</summary>
    public const BoardFlags UsedSlotFlags = BoardFlags.DisableMove | BoardFlags.DisableDefaultAction | BoardFlags.DisableSelfFall
        | BoardFlags.DisableSlotFall | BoardFlags.DisableSpawn | BoardFlags.DisableCrossFall;

    /// <summary>
    /// The first search runs at once, the other two only after the board has settled.
    /// </summary>
    private const int MostSearches = 3;
    private const float WidestDetour = 0.6f;

    /// <summary>Of the board's height: how far the statistics expect a released item to fall.</summary>
    private const double AssumedFallShare = 0.75;

    private static readonly int s_landed = AnimatorHash.Of("landed");
    private static readonly int s_fly = AnimatorHash.Of("Fly");
    private static readonly int s_flyFinished = AnimatorHash.Of("FlyFinished");

    /// <summary>
    /// Chosen cells that hold an ordinary item. SpawnItem takes them out again, or DisposeInternal
    /// clears them all if the session ends first.
    /// </summary>
    private readonly List<int> m_slotInUseForSpawnItems = new(8);

    /// <summary>In seconds.</summary>
    [Designer(Min = 0)]
    private float m_moveToSlotDuration = 1f;

    [Designer]
    private JTEase m_moveToSlotEase = JTEase.InOutQuad;

    [Designer]
    private float m_scaleMultiplier = 1.2f;

    private int m_assumedHitCountPerItem;

    /// <summary>Whether an ordinary item lies open in the cell.</summary>
    public bool CanSpawnOnSlot(int slot) =>
        IsFree(slot)
        && !BoardManager.TryGetItem(slot, Layer.Overlay, out _)
        && !BoardManager.TryGetItem(slot, Layer.Foreground, out _)
        && BoardManager.TryGetItem(slot, Layer.Default, out Item item)
        && !item.Flags.ContainsAny(BoardFlags.SpecialItem | BoardFlags.Booster | BoardFlags.Obstacle);

    /// <summary>The cells that an item falls through from there.</summary>
    public int GetHitCount(int x, int y)
    {
        // Starts with the cell below, so the item's own cell doesn't count. In a fully open
        // column, y = 3 gives 3, for rows 2, 1 and 0.
        int count = 0;
        while (ToIndex(x, y - 1 - count, out int cell) && (BoardManager.GetSlotEnabled(cell) || BoardManager.GetSlotFallThrough(cell)))
            count++;
        return count;
    }

    /// <summary>What finds no cell waits for the board to settle. If that doesn't help, it counts as collected.</summary>
    private async Promise ReleaseAsync(Vector3 position, ItemSpawnData data)
    {
        GameSession session = Session;
        ItemTemplate template = GetItemTemplate(data.TargetChain);
        int missing = data.Count;
        for (int search = 0; search < MostSearches && missing > 0; search++)
        {
            if (search > 0 && !await SettleCycle.WaitAsync(session))
                return;
            List<int> cells = FindAvailableSlots(missing);
            // FindAvailableSlots returns at most the number asked for, so this can't drop below
            // zero.
            missing -= cells.Count;
            AdjustHitCount(cells);
            // The index starts at 0 again in each search. It sets both the sideways start offset
            // and the drawing order of the flight.
            foreach ((int index, int cell) in cells.Index())
                SpawnItem(template, position + new Vector3(data.XOffset * (1 - index), data.YOffset, 0f), cell, index).Forget();
        }

        // Completes one goal unit per item that never flew, since OnComponentAlive added the whole
        // Count. The session is checked anew before each one, as a completed goal might end it.
        for (; missing > 0 && session.IsCurrent; missing--)
            m_winConditionManager.TryCompleteGoal(template.ChainId);
    }

    /// <summary>Ordinary items from the top row down, and empty cells if those are too few.</summary>
    private List<int> FindAvailableSlots(int count)
    {
        List<int> slots = new(count);
        for (int row = Height - 1; row >= 0 && slots.Count < count; row--)
            PopulateSlotsList(count, [.. Enumerable.Range(row * Width, Width).Where(CanSpawnOnSlot)], slots);
        // Takes nothing if the rows have already filled the list.
        slots.AddRange(GetAvailableEmptySlots().Take(count - slots.Count));
        if (slots.Count < count)
            EngineLog.Error("Cant collect enough slots for spawn items");
        // Cells of one row now run from left to right, as the start offsets do with a negative
        // XOffset, so those flights needn't cross at the start.
        slots.Sort(new SlotHorizontalComparer(Width));
        return slots;
    }

    /// <summary>
    /// Draws at random without repeats. It empties slotsToAdd as it goes, so the caller has to pass
    /// a list of its own.
    /// </summary>
    private void PopulateSlotsList(int count, List<int> slotsToAdd, List<int> slots)
    {
        while (slotsToAdd.Count > 0 && slots.Count < count)
        {
            int index = RandomCache.Next(0, slotsToAdd.Count);
            slots.Add(slotsToAdd[index]);
            m_slotInUseForSpawnItems.Add(slotsToAdd[index]);
            slotsToAdd.RemoveAt(index);
        }
    }

    /// <summary>The highest first. The cells that a large item covers aren't empty.</summary>
    private IEnumerable<int> GetAvailableEmptySlots() => Enumerable.Range(0, SlotCount).Reverse()
        .Where(slot => IsFree(slot) && BoardManager.GetSlotItems(slot).IsEmpty && !BoardManager.CollidesWith(slot, CollisionLayer.Default));

    private bool IsFree(int slot) =>
        BoardManager.GetSlotEnabled(slot) && !m_slotInUseForSpawnItems.Contains(slot) && !BoardManager.HasFlags(slot, BoardFlags.DisableDefaultAction);

    /// <summary>
    /// Replaces the assumed fall by the real one for each target. On a board 9 high the assumption
    /// is 7; a cell with 4 open cells below it reports -3.
    /// </summary>
    private void AdjustHitCount(List<int> cells)
    {
        foreach (int cell in cells)
        {
            int actual = GetHitCount(cell % Width, cell / Width);
            int change = actual - m_assumedHitCountPerItem;
            Log.Message($"Assumed: {m_assumedHitCountPerItem}, Actual: {actual}, Change: {change}");
            Session.AnalyticsObserver.AdjustObstacleHits(change);
        }
    }

    /// <param name="index">Later ones fly in front.</param>
    private async Promise SpawnItem(ItemTemplate template, Vector3 start, int slot, int index)
    {
        // Kept in a local so that the checks after each wait concern the session in which the
        // flight began.
        GameSession session = Session;
        using DisposableInstability instability = session.StabilityManager.AddInstability(this);
        // Set before the flight starts, so the cell's content stays put and IsFree turns the cell
        // down.
        BoardManager.AddFlags(slot, UsedSlotFlags);
        Item item;
        SkeletalAnimatorHelper? puppet;
        try
        {
            // Only a picture travels. The item itself comes from TryLand, once the flight is over.
            m_graphicManager.CreateItemGraphic(slot, template, out GraphicHandle handle);
            m_graphicManager.GetTransform(handle).Position = start;
            m_graphicManager.BringToFront(handle, index);
            if (ObstacleGraphics.TryGet(handle, out puppet))
                puppet.Animator.SetTrigger(s_fly);
            SimpleTweenPathData path = PathGenerator.GeneratePathBezierArray(
                start, session.BoardViewManager.GetSlotBoardPosition(slot), RandomCache.Next(-WidestDetour, WidestDetour), -Vector3.UnitZ);
            // Not awaited, because the scaling has to run alongside the flight.
            AnimateSpawnItem(handle).Forget();
            // TryLand is reached only after a completed wait. On either failure the finally block
            // still frees the cell.
            if (!await session.WaitAsync(m_graphicManager.Fly(handle, path, m_moveToSlotDuration, m_moveToSlotEase))
                || !session.TryLand(template, new ItemAddress(slot, template.Layer), handle, out item))
            {
                return;
            }

            puppet?.Animator.SetTrigger(s_flyFinished);
            OnItemSpawnAnimationCompletedEvent landed = new(item);
            // Sent before the finally block, so listeners find the cell still held.
            EventManager.SendToItemBroadcast(ref landed, item, sendToSlot: true);
        }
        finally
        {
            // Once the session is over, its board is left alone.
            if (session.IsCurrent)
            {
                m_slotInUseForSpawnItems.Remove(slot);
                BoardManager.RemoveFlags(slot, UsedSlotFlags);
            }
        }

        // The cell is already free here, while the picture stays in front until its landing
        // animation ends. Without a puppet the wait is 0 seconds.
        if (!await session.WaitAsync(puppet?.GetAnimationLength(s_landed, layer: 1) ?? 0f))
            return;
        // During the wait the item may have been destroyed or have lost its picture.
        if (item.IsValid && m_graphicManager.HasOwnership(item))
            m_graphicManager.ResetSorting(item);
        m_birdFlyEndHaptic?.Play();
    }

    /// <summary>It grows in the air and shrinks back once it sits.</summary>
    private async Promise AnimateSpawnItem(GraphicHandle handle)
    {
        // Growing takes as long as the flight, so the item is largest on arrival; shrinking then
        // takes the same time again.
        TweenHandle growing = m_graphicManager.AnimateScale(handle, new Vector2(m_scaleMultiplier), m_moveToSlotDuration, JTEase.OutQuad);
        if (await Session.WaitAsync(growing) && handle.IsValid)
            await m_graphicManager.AnimateScale(handle, Vector2.One, m_moveToSlotDuration, JTEase.OutQuad);
    }
}
