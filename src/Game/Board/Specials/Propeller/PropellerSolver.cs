using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Specials;

/// <summary>Rates hits on the board and chooses the best.</summary>
public static class PropellerSolver
{
    private const int SetCapacity = 32;
    private const int StackCapacity = 256;
    private const double Tolerance = 0.000001;

    /// <summary>Less than any hit is worth.</summary>
    private const float NoScore = -100f;

    private static UArray<int> s_pendingHitCounts;

    /// <summary>Begins to count pending hits for a new board.</summary>
    public static void Initialize(int slotCount)
    {
        Dispose();
        s_pendingHitCounts = new UArray<int>(slotCount, Allocator.Persistent);
    }

    public static void Dispose()
    {
        if (s_pendingHitCounts.IsValid)
            s_pendingHitCounts.Dispose();
    }

    /// <summary>The hits that are on their way, one entry a slot.</summary>
    public static UArray<int> GetPendingHitCounts()
    {
        if (!s_pendingHitCounts.IsValid)
            Initialize(GameSession.Current!.Level.SlotCount);

        return s_pendingHitCounts;
    }

    /// <param name="count">Negative when the hit has landed or was given up.</param>
    public static void AddPendingHitCount(int slot, int count) => GetPendingHitCounts()[slot] += count;

    /// <summary>Makes room by giving up the first state, which a sorted stack values least.</summary>
    [PublicAPI]
    public static void AddToStack(ref UnsafeList<PropellerState> stack, PropellerState state)
    {
        if (stack.Count >= StackCapacity)
        {
            stack[0].Dispose();
            stack.RemoveAt(0);
        }

        stack.Add(state);
    }

    /// <summary>Looks at the board as it is now.</summary>
    /// <param name="isCombo">Whether several propellers ask together.</param>
    /// <param name="isRetake">Whether a propeller asks again on its way.</param>
    /// <param name="propellerIndex">-1 if none is flying.</param>
    /// <param name="propellerSlots">The cells that the propellers start from.</param>
    /// <param name="ownTarget">Where the propeller that asks is flying to, or -1: its own hit doesn't make that worth less.</param>
    public static PropellerState GetState(
        GameSession session, Allocator allocator, RangeParameters range, bool isCombo = false, bool isRetake = false, int propellerIndex = -1,
        int[]? propellerSlots = null, int ownTarget = -1)
    {
        (int width, int height) = (session.Level.Width, session.Level.Height);
        PropellerState state = new(width, height, allocator);
        UArray<int> pendingHits = GetPendingHitCounts();
        session.BoardManager.GetMask(state.SlotMask.AsSpan(), BoardFlags.None, BoardFlags.None);
        for (int slot = 0; slot < session.Level.SlotCount; slot++)
            state.HitCounts[slot] = (byte)Math.Clamp(pendingHits[slot], 0, byte.MaxValue);
        if (ownTarget >= 0)
        {
            foreach (int cell in IndexIterationUtility.GetIterator(ownTarget, range, width, height))
                state.HitCounts[cell] = (byte)Math.Max(state.HitCounts[cell] - 1, 0);
        }

        using (BeforePropellerHitEvent evt = new(width, height, isCombo, isRetake, propellerIndex, pendingHits, propellerSlots))
        {
            session.EventManager.SendEvent(evt);
            evt.AdditionalPriorities.AsSpan().CopyTo(state.AdditionalScores.AsSpan());
        }

        for (int slot = 0; slot < session.Level.SlotCount; slot++)
            FindWantedItems(session, slot, state);
        if (range.DistanceType != DistanceType.Empty)
            RateHits(session, state, range);
        return state;
    }

    /// <summary>What a hit around the cell would be worth.</summary>
    public static float GetScore(in PropellerState state, int targetCell, RangeParameters range, int width, int height)
    {
        using UHashSet<int, IntComparer> seenItems = new(SetCapacity, Allocator.Temp);
        float score = 0f;
        foreach (int cell in IndexIterationUtility.GetIterator(targetCell, range, width, height))
            score += GetScore(state, cell, seenItems);
        return score;
    }

    /// <summary>What a hit on these cells would be worth.</summary>
    public static float GetScore(in PropellerState state, ReadOnlySpan<int> cellIndices)
    {
        using UHashSet<int, IntComparer> seenItems = new(SetCapacity, Allocator.Temp);
        float score = 0f;
        foreach (int cell in cellIndices)
            score += (uint)cell < (uint)state.HitCounts.Length ? GetScore(state, cell, seenItems) : 0f;
        return score;
    }

    /// <summary>What a special piece would hit if it fired now, as the board was when its state was last cached.</summary>
    /// <typeparam name="T">The record that tells the piece's range.</typeparam>
    public static float GetPotentialHitScore<T>(GameSession session, Item item, Func<T, RangeParameters> getRange)
        where T : unmanaged, IComponentData
    {
        if (!item.IsValid)
        {
            Log.Exception(new InvalidOperationException("Cannot get hit count of an invalid item"));
            return 0f;
        }

        if (!session.ItemManager.TryGetComponent(item, out ComponentAccess<T> data))
        {
            Log.Exception(new InvalidOperationException($"Item does not have a {typeof(T).Name} component"));
            return 0f;
        }

        return GetScore(
            session.BoardManager.GetCachedPropellerState(), item.Address.Slot, getRange(data.Value), session.Level.Width, session.Level.Height);
    }

    /// <summary>Chooses a target, any of those that are worth most. The next call on the same state chooses another one.</summary>
    /// <returns>For this frame.</returns>
    /// <param name="numPropellers">Without any the state stays as it is. Several get a target each by asking in turn.</param>
    public static PropellerSolution Solve(PropellerState state, int width, int height, int numPropellers, RangeParameters range, int propellerIndex)
    {
        if (numPropellers >= 1 && !state.IsValid)
            EngineLog.Error($"Invalid initial state: {state}");

        if (numPropellers < 1 || !state.IsValid)
            return new PropellerSolution(state);
        using UList<int> targets = new(width * height, Allocator.Temp);
        float best = float.MinValue;
        int tried = Math.Min(state.HitIndices.Count, PropellerState.MaxDepth - 1) * width * height;
        for (int slot = 0; slot < width * height; slot++)
        {
            if (state.SlotMask[slot] == 0 || state.VisitedMask[tried + slot])
                continue;
            float score = state.KernelScores[slot];
            bool isEqual = Math.Abs((double)score - best) < Tolerance;
            if (score <= best && !isEqual)
                continue;
            if (!isEqual)
                targets.Clear();
            best = Math.Max(score, best);
            targets.Add(slot);
        }

        if (targets.Count > 0)
            return new PropellerSolution(ApplyPropeller(state, width, height, targets[RandomCache.Next(0, targets.Count)], range, propellerIndex));
        Log.Exception(new InvalidOperationException("Failed to solve propeller state"));
        return default;
    }

    /// <summary>The state after one more hit, for this frame. The old one remembers that the target was tried.</summary>
    public static PropellerState ApplyPropeller(
        PropellerState state, int width, int height, int target, RangeParameters range, int propellerIndex)
    {
        int slotCount = width * height;
        state.VisitedMask[(Math.Min(state.HitIndices.Count, PropellerState.MaxDepth - 1) * slotCount) + target] = true;
        PropellerState next = new(state, Allocator.Temp);
        next.HitIndices.Add(target);
        using UHashSet<int, IntComparer> seenItems = new(SetCapacity, Allocator.Temp);
        foreach (int cell in IndexIterationUtility.GetIterator(target, range, width, height))
        {
            int depth = next.GetDepth(cell);
            int place = (depth * slotCount) + cell;
            if (IsNew(state.ItemGuids[place], seenItems))
                next.Score += state.AdditionalScores[cell] > state.Priorities[place] ? state.AdditionalScores[cell] : state.Priorities[place];
            next.HitCounts[cell] = (byte)(depth + 1);
        }

        float best = NoScore;
        foreach (int centre in IndexIterationUtility.GetIterator(target, range, width, height))
        {
            seenItems.Clear();
            float score = 0f;
            foreach (int cell in IndexIterationUtility.GetIterator(centre, range, width, height))
                score += IsNew(state.ItemGuids[cell], seenItems) ? state.Priorities[cell] + state.AdditionalScores[cell] : 0f;
            next.KernelScores[centre] = score;
            best = Math.Max(best, score);
        }

        if (propellerIndex == -1)
            next.Score = best;
        return next;
    }

    private static float GetScore(in PropellerState state, int cell, UHashSet<int, IntComparer> seenItems) =>
        IsNew(state.ItemGuids[(state.GetDepth(cell) * state.HitCounts.Length) + cell], seenItems) ? state.Priorities[cell] + state.AdditionalScores[cell] : 0f;

    /// <summary>Items that cover several cells count once.</summary>
    private static bool IsNew(int itemId, UHashSet<int, IntComparer> seenItems) => itemId < 1 || seenItems.Add(itemId);

    private static void FindWantedItems(GameSession session, int slot, in PropellerState state)
    {
        int slotCount = session.Level.SlotCount;
        ReadOnlySpan<Item> items = session.BoardManager.GetSlotItems(slot);
        int depth = 0;
        for (int i = items.Length - 1; i >= 0 && depth < PropellerState.MaxDepth; i--)
        {
            Item item = items[i];
            if (item.Flags.ContainsAny(BoardFlags.DisableReceiveBombDamage | BoardFlags.DisableBombDamageDestroy))
                continue;
            if (session.ItemManager.HasComponent<MultiLevelPropellerData>(item))
            {
                // It takes all the hits that may come.
                for (; depth < PropellerState.MaxDepth; depth++)
                    state.ItemGuids[(depth * slotCount) + slot] = item.Id;
            }
            else if (session.WinConditionManager.IsIncompleteGoal(item.Chain))
            {
                state.Priorities[slot] = 1f;
                state.ItemGuids[(depth * slotCount) + slot] = item.Id;
                depth++;
            }
        }

        // Others will have taken the last of them.
        if (depth <= state.HitCounts[slot])
            state.Priorities[slot] = 0f;
    }

    private static void RateHits(GameSession session, in PropellerState state, RangeParameters range)
    {
        int slotCount = session.Level.SlotCount;
        using UHashSet<int, IntComparer> seenItems = new(SetCapacity, Allocator.Temp);
        for (int centre = 0; centre < slotCount; centre++)
        {
            int depth = state.GetDepth(centre);
            float score = 0f;
            foreach (int cell in IndexIterationUtility.GetIterator(centre, range, session.Level.Width, session.Level.Height))
            {
                int id = state.ItemGuids[(depth * slotCount) + cell];
                if (!session.BoardManager.AnyFlags(cell, BoardFlags.DisableMultipleBombDamage) || IsNew(id, seenItems))
                    score += state.Priorities[cell] + state.AdditionalScores[cell];
            }

            state.KernelScores[centre] = score;
            seenItems.Clear();
        }
    }
}
