/*
 * Carries propellers from launch to landing, with the damage at both ends and the choice of
 * targets between them. UsePropellerAsync makes a PropellerFlight for each propeller and starts
 * FlyAsync on it, which takes off, then follows or changes the target frame by frame until the
 * view is done, and lands. The flight object holds the state that these steps pass on. The pending
 * hits in PropellerSolver are shared by the flights, so a target counted by SetTarget has to be
 * withdrawn before flight.Target changes. The session can end during a wait, so the code checks it
 * before it goes on.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials;

/// <content>What a propeller does from its start to its landing.</content>
public sealed partial class MatchPropellerComponentManager
{
    /// <summary>
    /// Caps the searches, not the changes of target: a search that keeps the old target counts as
    /// well.
    /// </summary>
    private const int MaxRetargets = 6;

    /// <summary>After this part of the way a propeller keeps its target.</summary>
    private const float LastRetargetProgress = 0.99f;

    /// <summary>The seconds in which the explosion clears.</summary>
    private const float LingerDuration = 1f;

    /// <summary>Starts ordinary propellers where no item stands.</summary>
    /// <param name="isInternal">Without damage around the start.</param>
    public void UsePropeller(
        int cellIndex, int count, MatchPropellerData data, bool isCombo, BoosterTriggerType triggerType, GraphicHandle gHandle, bool isInternal,
        int[]? sourceIndices) =>
        UsePropellerAsync(
            cellIndex, data, triggerType, gHandle,
            new PropellerOptions { Count = count, IsCombo = isCombo, ApplyTakeOffDamage = !isInternal, SourceIndices = sourceIndices }).Forget();

    /// <summary>Starts propellers where no item stands. Ends when all have landed.</summary>
    /// <param name="gHandle">Taken over by the first propeller, which is made anew unless it is valid.</param>
    public async Promise UsePropellerAsync(
        int cellIndex, MatchPropellerData data, BoosterTriggerType triggerType, GraphicHandle gHandle, PropellerOptions options)
    {
        // Not awaited, so the returned promise doesn't cover this damage. Its first announcement
        // still goes out before any launch, as the method runs at once up to its first wait.
        if (options.ApplyTakeOffDamage)
            ApplyTakeOffDamageAsync(cellIndex, data.TakeOffRange, triggerType, options).Forget();
        Promise[] flights = new Promise[options.Count];
        // With three propellers, each start direction is turned by 120 degrees from the one
        // before.
        Quaternion turn = Rotations.FromDegrees(360f / options.Count);
        Vector3? tangent = null;
        for (int i = 0; i < options.Count; i++)
        {
            GraphicHandle graphic = i == 0 ? gHandle : default;
            PropellerFlight flight = new(++m_lastFlightIndex, cellIndex, data, graphic, GetView(cellIndex, graphic), options);
            // FlyAsync runs through TakeOff before its first wait. So the target and the start
            // tangent can be read right after this call, and the next propeller's search already
            // finds this one's pending hits.
            flights[i] = FlyAsync(flight, triggerType, tangent, graphic.IsValid && options.Count > 1 ? 2f : 1f);
            // They leave in all directions.
            if (flight.Target >= 0)
                tangent = Vector3.Transform(flight.View.StartTangent, turn);
        }

        // A flight ends without waiting for RemoveViewAsync, so explosions may still be on screen
        // here.
        await Promise.WhenAll(flights);
    }

    /// <summary>
    /// Uses the graphic where it already is, or rents a view and puts it on the cell.
    /// RemoveViewAsync makes the same distinction to give the view back.
    /// </summary>
    private MatchPropellerBehaviour GetView(int cell, GraphicHandle graphic)
    {
        PoolObject instance;
        if (graphic.IsValid)
        {
            instance = (PoolObject)Session.GraphicManager.GetGraphic(graphic).Target!;
        }
        else
        {
            instance = PrefabPool.Rent(MatchPropellerBehaviour.Template);
            instance.Transform.Position = Session.BoardViewManager.GetSlotWorldPosition(cell);
        }

        return instance.GetReference<MatchPropellerBehaviour>()!;
    }

    /// <summary>
    /// Announces the range before the damage and again once it is done. If the session ends while
    /// the damage runs, the rest is skipped.
    /// </summary>
    private async Promise ApplyTakeOffDamageAsync(int cellIndex, RangeParameters range, BoosterTriggerType triggerType, PropellerOptions options)
    {
        GameSession session = Session;
        AnnounceTakeOff(cellIndex, range);
        float delay = options.TakeOffDamageDelay ?? m_takeOffDamageDelay;
        BlastOptions blast = new() { DelayFallAfterDestroy = true, Reason = -1 };
        if (!await session.WaitAsync(m_bombDamageDealer.ApplyBombDamage(cellIndex, range, damage: 1, default, delay, blast)))
            return;
        using (UList<int> cells = new(AreaCapacity, Allocator.Temp))
        {
            foreach (int cell in IndexIterationUtility.GetIterator(cellIndex, range, Width, Height))
                cells.Add(cell);
            EventManager.SendEvent(new BoosterPreApplyEvent(cellIndex, cells, forceToFill: false, options.SourceIndices));
        }

        NorbelVibration.Vibrate(m_takeOffVibration);
        // Only a start by the player's input sends out the ripple; one set off by damage, for
        // example, doesn't.
        if (triggerType == BoosterTriggerType.Input)
        {
            Vector3 origin = session.BoardViewManager.GetSlotWorldPosition(cellIndex);
            session.GetSystem<ForceFieldManager>()!.Ripple(
                origin, length: 3f, strength: 0.15f, speed: 8f, fadeOutDistance: 10f, fadeOutThresholdPercent: 0.02f);
        }

        AnnounceTakeOff(cellIndex, range);
    }

    /// <summary>Never fails: whatever goes wrong, the propeller leaves the board as it would after its landing.</summary>
    private async Promise FlyAsync(PropellerFlight flight, BoosterTriggerType triggerType, Vector3? tangent, float tangentMultiplier)
    {
        GameSession session = Session;
        IncrementPropellerCount();
        AnnounceLaunch(flight, triggerType);
        using (session.StabilityManager.AddInstability(this, preventTimeout: true))
        {
            try
            {
                // Holds until a target is set: if TakeOff throws, the PropellerExplodedEvent below
                // still names a cell, the start.
                flight.View.CurrentTargetCell = flight.StartCell;
                TakeOff(flight, tangent, tangentMultiplier);
                while (!flight.View.Done)
                {
                    FollowTargetItem(flight);
                    bool hasTurned = IsTimeToThink(flight) && TryFindBetterTarget(flight);
                    // After a turn the loop repeats in the same frame. This can't go on for long,
                    // because each turn uses up one of the MaxRetargets searches.
                    if (!session.IsCurrent || (!hasTurned && !await session.NextFrameAsync()))
                        return;
                }

                Land(flight);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
                // Land sets the target to -1 once it has withdrawn the hits, so a later error in
                // it doesn't withdraw them twice.
                if (session.IsCurrent && flight.Target >= 0)
                    AnnounceTarget(flight, -1, isRetarget: false, hasHit: true);
            }
        }

        // The count isn't lowered for a session that has ended, since ResolveDependencies sets it
        // back to 0 for the next.
        if (!session.IsCurrent)
            return;
        DecrementPropellerCount();
        // Takes the cell from the view because flight.Target is -1 after a landing.
        EventManager.SendEvent(new PropellerExplodedEvent(flight.Index, level: 1, flight.Data.LandingRange, flight.View.CurrentTargetCell));
        RemoveViewAsync(flight).Forget();
    }

    /// <summary>Once for each flight, like its end, so that listeners can count those in the air. The item is gone by now.</summary>
    private void AnnounceLaunch(PropellerFlight flight, BoosterTriggerType triggerType)
    {
        PropellerData data = new()
        {
            TakeOffDamageRange = flight.Data.TakeOffRange,
            TakeOffDamage = 1,
            LandingDamageRange = flight.Data.LandingRange,
            LandingDamage = 1,
            IsUsed = true,
        };
        using UList<int> ids = new([flight.Index], Allocator.Temp);
        EventManager.SendEvent(new PropellerUsedEvent(triggerType == BoosterTriggerType.Input, data, flight.StartCell, item: default, ids));
    }

    private void TakeOff(PropellerFlight flight, Vector3? tangent, float tangentMultiplier)
    {
        // The exception is caught in FlyAsync, which then ends the flight as if it had landed.
        if (!TryFindTarget(flight, isRetake: false, out int target, out _))
            throw new InvalidOperationException("There is nothing that a propeller could fly to.");
        SetTarget(flight, target, isRetarget: false);
        flight.View.BeginTarget(
            Session.BoardViewManager.GetSlotWorldPosition(target), flight.Options.ScaleMultiplier, flight.Options.SpeedMultiplier, tangent, tangentMultiplier);
        TrackTopItem(flight);
    }

    private void Land(PropellerFlight flight)
    {
        // The item may have moved in this very frame.
        FollowTargetItem(flight);
        // The damage may strike another cell than the one announced. If the target is 12 and a
        // tracked item with IgnoreSlot now stands in 20, the damage is centred on 20, but the
        // pending hits are withdrawn around 12, where they were counted.
        int cell = flight.Target;
        // Others look for their targets wherever such an item is hit, but here it counts where it is.
        if (ItemManager.TryGetItem(flight.TargetItemId, out Item item)
            && ItemManager.TryGetComponent(item, out ComponentAccess<MultiLevelPropellerData> data) && data.Value.IgnoreSlot)
        {
            cell = item.Address.Slot;
        }

        // Has to come before the reset below, as CountHits reads flight.Target and does nothing if
        // it is negative.
        AnnounceTarget(flight, -1, isRetarget: false, hasHit: true);
        flight.Target = -1;
        if (flight.Options.ApplyLandingDamage)
        {
            m_bombDamageDealer.ApplyBombDamage(
                cell, flight.Data.LandingRange, damage: 1, default, delayPerSlot: 0f, new BlastOptions { DelayFallAfterDestroy = true, Reason = -1 }).Forget();
            using UList<int> cells = new([cell], Allocator.Temp);
            EventManager.SendEvent(new BoosterPreApplyEvent(flight.StartCell, cells, forceToFill: false, flight.Options.SourceIndices));
        }

        NorbelVibration.Vibrate(m_landVibration);
        flight.View.Explode();
    }

    /// <summary>
    /// Asks the solver for the best target of this one propeller. The target is -1 if there is
    /// none; isWorthIt matters only for a flight that already has a target.
    /// </summary>
    private bool TryFindTarget(PropellerFlight flight, bool isRetake, out int target, out bool isWorthIt)
    {
        RangeParameters range = flight.Data.LandingRange;
        using PropellerState state = PropellerSolver.GetState(
            Session, Allocator.Temp, range, flight.Options.IsCombo, isRetake, flight.Index, flight.Options.SourceIndices, flight.Target);
        // Only the first search of a flight fills the debug grid, so later ones don't overwrite
        // what was seen at take-off.
        if (!isRetake)
            state.KernelScores.AsSpan().CopyTo(m_lastPriorities);
        float current = flight.Target >= 0 ? PropellerSolver.GetScore(state, flight.Target, range, Width, Height) : 0f;
        using PropellerSolution solution = PropellerSolver.Solve(state, Width, Height, numPropellers: 1, range, flight.Index);
        bool isFound = solution.IsValid && solution.State.HitIndices.Count > 0;
        target = isFound ? solution.State.HitIndices[^1] : -1;
        // With a threshold of 0.8 and a current score of 10, a new score of 12 gives 9.6 and the
        // propeller stays on course, while 13 gives 10.4 and it turns.
        isWorthIt = isFound && current < solution.State.Score * flight.Options.RetargetScoreThreshold;
        return isFound;
    }

    /// <summary>Whether the propeller has passed a point of its way at which it looks for its target again.</summary>
    private bool IsTimeToThink(PropellerFlight flight)
    {
        float last = flight.LastProgress;
        // Stored even if no search follows, so that each call looks only at the way covered since
        // the last one.
        float progress = flight.LastProgress = flight.View.Progress;
        if (progress >= LastRetargetProgress || flight.RetargetCount >= MaxRetargets)
            return false;
        foreach (float point in m_retargetPoints)
        {
            // A point counts if it lies after the last progress and not beyond the present one.
            // Going from 0.25 to 0.3 passes a point at 0.3, and the next call no longer sees it. A
            // jump over two points leads to one search.
            if (last >= point || point > progress)
                continue;
            flight.RetargetCount++;
            return true;
        }

        return false;
    }

    private bool TryFindBetterTarget(PropellerFlight flight)
    {
        if (!TryFindTarget(flight, isRetake: true, out int target, out bool isWorthIt) || !isWorthIt)
            return false;
        Redirect(flight, target);
        // The new cell has another top item, which FollowTargetItem has to watch from now on.
        TrackTopItem(flight);
        return true;
    }

    /// <summary>An obstacle that takes several hits may fall while the propeller flies.</summary>
    private void FollowTargetItem(PropellerFlight flight)
    {
        // Applies only to items with MultiLevelPropellerData that don't set IgnoreSlot. The same
        // item stays tracked after the redirect, and this doesn't count towards MaxRetargets.
        if (ItemManager.TryGetItem(flight.TargetItemId, out Item item)
            && ItemManager.TryGetComponent(item, out ComponentAccess<MultiLevelPropellerData> data) && !data.Value.IgnoreSlot
            && item.Address.Slot != flight.Target)
        {
            Redirect(flight, item.Address.Slot);
        }
    }

    private void Redirect(PropellerFlight flight, int target)
    {
        // Withdraws the hits around the old target, which SetTarget then overwrites. In the other
        // order the new target would lose its hits and the old one would keep them.
        AnnounceTarget(flight, -1, isRetarget: true);
        SetTarget(flight, target, isRetarget: true);
        flight.View.BeginTarget(Session.BoardViewManager.GetSlotWorldPosition(target), flight.Options.ScaleMultiplier, flight.Options.SpeedMultiplier);
    }

    /// <summary>
    /// Keeps the flight and its view on the same cell and counts the hits there, to be matched
    /// later by an announcement with -1.
    /// </summary>
    private void SetTarget(PropellerFlight flight, int target, bool isRetarget)
    {
        flight.Target = flight.View.CurrentTargetCell = target;
        AnnounceTarget(flight, 1, isRetarget);
    }

    /// <summary>
    /// Reads flight.Target, so it has to follow SetTarget. The last item of the slot is taken as
    /// the top one; an empty slot gives the id 0.
    /// </summary>
    private void TrackTopItem(PropellerFlight flight)
    {
        ReadOnlySpan<Item> items = BoardManager.GetSlotItems(flight.Target);
        flight.TargetItemId = items.Length > 0 ? items[^1].Id : 0;
    }

    private async Promise RemoveViewAsync(PropellerFlight flight)
    {
        GameSession session = Session;
        if (!await session.WaitAsync(LingerDuration))
            return;
        // A view that came with a graphic handle goes back through the graphic manager, a rented
        // one to the pool.
        if (flight.Graphic.IsValid)
            session.GraphicManager.ReleaseGraphic(flight.Graphic);
        else
            PrefabPool.ReturnInstance(flight.View.SceneObject.GetComponent<PoolObject>(), showErrors: true);
    }
}
