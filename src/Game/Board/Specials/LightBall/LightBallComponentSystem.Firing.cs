using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Specials;

/// <content>How a ball clears the items of a colour.</content>
public sealed partial class LightBallComponentSystem
{
    /// <summary>The seconds that a ball without targets waits for some to fall in.</summary>
    private const float PatienceWithoutTargets = 0.75f;

    /// <summary>How far the ball presses its neighbours away, in cells, and the seconds that it takes for that.</summary>
    private const float PressureStrength = 0.1f;
    private const float PressureDuration = 1.5f;

    /// <summary>The seconds in which the explosion of the ball clears.</summary>
    private const float LingerDuration = 1f;

    /// <param name="targetChain">The colour that is wanted. Without one, or for what is no colour, the most common one counts.</param>
    private async Promise HandleInteractionAsync(Item ball, int? targetChain, float additionalDelay, int fromIndex)
    {
        if (!Session.GraphicManager.TryReleaseOwnership(ball, out GraphicHandle graphic))
        {
            Log.Warning("LightBallComponentSystem.HandleInteractionAsync: Failed to release ownership of item.");
            Free(GetPreventedItem(ball));
            return;
        }

        GameSession session = Session;
        using LightBallRun run = new(ball, graphic);
        using (Begin(run))
        {
            if (!await session.WaitAsync(FireAsync(run, targetChain, additionalDelay)))
                return;
            Finish(run, () => HitTargets(run, fromIndex));
            if (!session.IsCurrent)
                return;
            if (run.Targets.Count > 0)
                await Promise.Wait(LingerDuration);
        }
    }

    /// <summary>Keeps the board waiting for the ball.</summary>
    private DisposableInstability Begin(LightBallRun run)
    {
        run.Ball.AddFlags(BoardFlags.DisableDefaultAction | BoardFlags.DisableInput);
        run.PreventedItem = GetPreventedItem(run.Ball);
        BoardManager.AddFlags(run.Cell, CellFlags);
        BoardManager.AddFlags(run.Cell, BoardFlags.DisableSlotFall);
        BlockInput();
        return Session.StabilityManager.AddInstability(this, preventTimeout: true);
    }

    /// <summary>Whatever fails in the finale, the player gets the board back.</summary>
    private void Finish(LightBallRun run, Action finale)
    {
        GameSession session = Session;
        try
        {
            Spend(run);
            finale();
        }
        finally
        {
            if (session.IsCurrent)
                End(run);
        }
    }

    /// <summary>The ball leaves the board; its graphic stays.</summary>
    private void Spend(LightBallRun run)
    {
        FreePreventedItem(run);
        if (run.HasShot)
            Session.GravityManager.AllowChainEnterPipe(run.Chain);

        BoardManager.RemoveFlags(run.Cell, CellFlags);
        BoardManager.RemoveFlags(run.Cell, BoardFlags.DisableSlotFall, Session.Config.DefaultActionDuration).Forget();
        if (run.Ball.IsValid)
            ItemManager.DestroyItem(run.Ball);
    }

    /// <summary>Lets the player go on. Targets that are still there are ordinary items again.</summary>
    private void End(LightBallRun run)
    {
        foreach (int slot in run.PendingSlots)
            m_propellers.RemovePendingHit(slot, 1);
        foreach (Item target in run.Targets)
        {
            if (target.IsValid)
                target.RemoveFlags(CellFlags | BoardFlags.DisableSlotFall);
        }

        UnblockInput();
        Session.GraphicManager.ReleaseGraphic(run.Graphic, delay: LingerDuration);
    }

    private async Promise FireAsync(LightBallRun run, int? wantedChain, float delay)
    {
        GameSession session = Session;
        using DisposableForceFieldAddition pressure = PressNeighboursAway(run.Cell);
        if (!await session.WaitAsync(run.View.StartExplodeAsync()) || !await session.WaitAsync(delay))
            return;
        FreePreventedItem(run);
        run.Chain = wantedChain is { } wanted
            && session.ItemDatabase.TryGetItemChain(wanted, out ItemChain? chain)
            && chain.Flags.ContainsAny(BoardFlags.LinkItem)
                ? wanted
                : FindMostCommonChain();
        if (await TryFindTargetsAsync(run, areAnnounced: true)
            && !await session.WaitAsync(ShootAsync(run, m_laserInterval, areAnnounced: true, run.View.AddTarget)))
        {
            return;
        }

        if (session.IsCurrent)
            await run.View.StopExplodeAsync();
    }

    private DisposableForceFieldAddition PressNeighboursAway(int cell)
    {
        ForceField field = new(m_forceFieldManager.Position)
        {
            Origin = Session.BoardViewManager.GetSlotWorldPosition(cell),
            MinDistance = 0.25f,
            MaxDistance = 8f,
            Priority = -5,
        };
        DisposableForceFieldAddition addition = m_forceFieldManager.AddField(field);
        RaisePressureAsync(field).Forget();
        return addition;
    }

    private async Promise RaisePressureAsync(ForceField field)
    {
        for (float time = 0f; time < PressureDuration; time += TimeUtility.ClampedDeltaTime)
        {
            field.Strength = new Vector4(PressureStrength * JTNativeEaseFunctions.Evaluate(JTEase.InOutQuad, time / PressureDuration));
            field.Controller.UpdateField(field);
            if (!await Session.NextFrameAsync())
                return;
        }
    }

    /// <summary>Without targets the ball waits for a moment. It leaves colours alone that another ball is firing at.</summary>
    private async Promise<bool> TryFindTargetsAsync(LightBallRun run, bool areAnnounced)
    {
        GameSession session = Session;
        if (m_activeChains.Contains(run.Chain))
            return false;
        if (TryAddTargets(run, areAnnounced))
            return true;
        if (!await session.WaitAsync(PatienceWithoutTargets))
            return false;
        run.Chain = FindMostCommonChain();
        return !m_activeChains.Contains(run.Chain) && TryAddTargets(run, areAnnounced);
    }

    private int FindMostCommonChain() => ItemUtility.GetMostCommonChainInLayer(BoardManager, Layer.Default, BoardFlags.LinkItem).Chain;

    /// <summary>Lets the item be matched again that the ball was swapped with.</summary>
    private static void FreePreventedItem(LightBallRun run)
    {
        Free(run.PreventedItem);
        run.PreventedItem = default;
    }

    private static void Free(Item prevented)
    {
        if (prevented.IsValid)
            prevented.RemoveFlags(BoardFlags.DisableLink);
    }

    private Item GetPreventedItem(Item ball) =>
        ItemManager.TryGetComponent(ball, out ComponentAccess<PreventBasicMatchData> data) ? data.Value.PreventedItem : default;

    /// <summary>Takes the items of the colour that nobody fires at yet, in any order.</summary>
    /// <param name="areAnnounced">Whether propellers are to leave them alone.</param>
    private bool TryAddTargets(LightBallRun run, bool areAnnounced)
    {
        using UList<Item> items = new(LightBallRun.TargetCapacity, Allocator.Temp);
        ItemUtility.GetAllItemsWithChain(BoardManager, Layer.Default, BoardFlags.LinkItem, run.Chain, items);
        items.Shuffle();
        foreach (Item item in items)
        {
            item.AddFlags(CellFlags);
            run.Targets.Add(item);
            if (!areAnnounced)
                continue;
            m_propellers.AddPendingHit(item.Address.Slot, 1);
            run.PendingSlots.Add(item.Address.Slot);
        }

        return items.Count > 0;
    }

    /// <summary>Shoots at the targets, the nearest first, then at those that have fallen in. Ends when the last shot has hit.</summary>
    private async Promise ShootAsync(LightBallRun run, float interval, bool areAnnounced, Func<Item, Promise> shoot, Action? afterLastShot = null)
    {
        GameSession session = Session;
        SpanExtensions.Sort(
            run.Targets.AsSpan(), (Width, run.Cell), static (ball, a, b) => CountSteps(ball, a).CompareTo(CountSteps(ball, b)), 0, run.Targets.Count - 1);
        m_activeChains.Add(run.Chain);
        session.GravityManager.PreventChainEnterPipe(run.Chain);
        run.HasShot = true;
        BeginPingAsync().Forget();
        try
        {
            Promise last = Promise.Resolved();
            for (int i = 0; i < run.Targets.Count || TryAddTargets(run, areAnnounced); i++)
            {
                bool goesOn;
                Item target = run.Targets[i];
                if (target.IsValid && session.GraphicManager.HasOwnership(target))
                {
                    last.Forget();
                    // It may have hit before the next target is found.
                    last = shoot(target).Preserve();
                    goesOn = await session.WaitAsync(interval);
                }
                else
                {
                    goesOn = await session.NextFrameAsync();
                }

                if (!goesOn)
                {
                    last.Forget();
                    return;
                }
            }

            afterLastShot?.Invoke();
            await last;
        }
        finally
        {
            if (session.IsCurrent)
                m_activeChains.Remove(run.Chain);
        }
    }

    private static int CountSteps((int Width, int Cell) ball, Item item)
    {
        int slot = item.Address.Slot;
        return Math.Abs((slot % ball.Width) - (ball.Cell % ball.Width)) + Math.Abs((slot / ball.Width) - (ball.Cell / ball.Width));
    }

    /// <summary>Destroys all targets at once, and damages what lies beside them and the ball as a match would.</summary>
    private void HitTargets(LightBallRun run, int fromIndex)
    {
        GameSession session = Session;
        int reason = m_bombDamageDealer.NextReasonId;
        using UList<int> cells = new([run.Cell], Allocator.Temp);
        foreach (Item target in run.Targets)
        {
            if (!target.IsValid)
                continue;
            cells.Add(target.Address.Slot);
            target.RemoveFlags(BoardFlags.DisableReceiveBombDamage);
            m_bombDamageDealer.ApplyBombDamageToItem(target, damage: 1, delayFallAfterDestroy: true, reason: reason, sourceSlot: run.Cell);
            if (!session.IsCurrent)
                return;
        }

        if (run.Targets.Count > 0)
            EventManager.SendEvent(new BoosterPreApplyEvent(run.Cell, cells, forceToFill: true, [fromIndex, run.Cell]));
        if (session.IsCurrent)
            session.LinkDamageManager.ApplyLinkDamage(cells.AsSpan(), run.Chain);
    }
}
