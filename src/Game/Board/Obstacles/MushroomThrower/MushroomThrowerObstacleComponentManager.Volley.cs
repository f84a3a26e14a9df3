using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.InteropServices;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Obstacles;

public sealed partial class MushroomThrowerObstacleComponentManager
{
    /// <summary>Nothing is thrown at a cell that has one of these, or whose items have.</summary>
    public const BoardFlags UnavailableFlags = BoardFlags.SpecialItem | BoardFlags.DisableLink | BoardFlags.DisableDefaultAction | BoardFlags.DisableReplace;

    /// <summary>Hold a cell still while an item flies to it.</summary>
    public const BoardFlags DisableFlags = BoardFlags.DisableLink | BoardFlags.DisableDefaultAction | BoardFlags.DisableSlotFall | BoardFlags.DisableCrossFall;

    private const int VolleySize = 3;

    /// <summary>The cells that items are flying to.</summary>
    private readonly List<int> m_usedSlots = new(VolleySize);

    /// <summary>The seconds of a flight by its distance in cells.</summary>
    [Designer]
    private Curve m_durationCurve = Curve.Empty;

    [Designer]
    private float m_durationMultiplier;

    [Designer]
    private EaseSelector m_throwEase;

    /// <summary>Of the arc's middle point over its higher end.</summary>
    [Designer]
    private float m_throwHeight;

    /// <summary>Seconds between the throws of a volley.</summary>
    [Designer(Min = 0)]
    private float m_throwDelay;

    /// <summary>Seconds from the hit to the search for cells.</summary>
    [Designer(Min = 0)]
    private float m_throwStartDelay;

    /// <summary>Seconds after a volley in which its thrower swallows all hits.</summary>
    [Designer(Min = 0)]
    [SuppressMessage("Style", "IDE1006", Justification = "Levels set it by this name.")]
    private float m_DisableDurationAfterSpawn;

    [Designer]
    private EaseSelector m_spawnedItemScaleEase;

    [Designer(Min = 0)]
    private float m_spawnedItemScaleDuration;

    /// <summary>From the thrower's cell to where flights begin.</summary>
    [Designer]
    private Vector3 m_throwOffset;

    [Designer]
    private Feedback? m_mushroomPlacedFeedback;

    /// <summary>Seconds after which a volley that finds no cells is given up.</summary>
    [Designer(Min = 0)]
    private float m_placableSlotSearchDuration;

    /// <summary>Seconds in which an item grows before it leaves.</summary>
    [Designer(Min = 0)]
    private float m_pathAnimationExtraDelay;

    /// <summary>Throws in the air.</summary>
    private int m_activeThrowerCount;

    public SimpleTweenPathData GetTrailPath(Vector3 origin, Vector3 destination) =>
        new(origin, ((origin + destination) / 2f) with { Y = Math.Max(origin.Y, destination.Y) + m_throwHeight }, destination);

    private async Promise TryPlaceWithDuration(Item item, ItemTemplate template)
    {
        GameSession session = Session;
        int centre = item.Address.Slot;
        using DisposableInstability instability = session.StabilityManager.AddInstability(this);
        if (!await session.WaitAsync(m_throwStartDelay))
            return;
        double end = EngineHost.Current.Clock.Time + m_placableSlotSearchDuration;
        List<int>? cells = null;
        while (EngineHost.Current.Clock.Time <= end && !GetPlaceableSlots(out cells))
        {
            if (!await session.NextFrameAsync())
                return;
        }

        if (cells is null || !item.IsValid)
            return;
        for (int i = 0; i < cells.Count && m_requiredItemCount > 0; i++)
        {
            m_requiredItemCount--;
            SpawnItem(centre, cells[i], template, m_throwDelay * i).Forget();
        }

        ApplySlotDelay(centre, m_DisableDurationAfterSpawn).Forget();
        if (m_requiredItemCount == 0)
            PlayThrowerDisabledAnimation().Forget();
    }

    /// <summary>Draws a volley's cells: among the colours that aren't spared, then also among empty cells, then among all colours.</summary>
    private bool GetPlaceableSlots([NotNullWhen(true)] out List<int>? result)
    {
        List<int> candidates = [];
        List<int> empty = [];
        List<int> spared = [];
        for (int slot = 0; slot < SlotCount; slot++)
        {
            if (!BoardManager.GetSlotEnabled(slot) || BoardManager.AnyFlags(slot, UnavailableFlags) || m_usedSlots.Contains(slot))
                continue;
            if (!BoardManager.TryGetItem(slot, Layer.Default, out Item item))
                empty.Add(slot);
            else if (item.Flags.ContainsAny(BoardFlags.LinkItem))
                (item.Chain == m_id ? spared : candidates).Add(slot);
        }

        if (candidates.Count < VolleySize)
            candidates.AddRange(empty);
        if (candidates.Count < VolleySize)
            candidates.AddRange(spared);
        CollectionsMarshal.AsSpan(candidates).Shuffle();
        result = candidates.Count < VolleySize ? null : candidates.GetRange(0, VolleySize);
        return result is not null;
    }

    private async Promise SpawnItem(int centerSlotIndex, int slotIndex, ItemTemplate template, float delay)
    {
        GameSession session = Session;
        GraphicManager graphics = session.GraphicManager;
        // The landing may still take a goal's last item, so the level waits for it.
        using DisposableInstability instability = session.StabilityManager.AddInstability(this);
        BoardManager.AddFlags(slotIndex, DisableFlags);
        m_usedSlots.Add(slotIndex);
        m_activeThrowerCount++;
        try
        {
            Vector3 from = session.BoardViewManager.GetSlotBoardPosition(centerSlotIndex) + m_throwOffset;
            Vector3 to = session.BoardViewManager.GetSlotBoardPosition(slotIndex);
            graphics.CreateItemGraphic(slotIndex, template, out GraphicHandle handle);
            graphics.GetTransform(handle).Position = from;
            graphics.BringToFront(handle);
            graphics.SetScale(handle, Vector2.Zero);
            if (!await session.WaitAsync(delay))
                return;
            _ = graphics.AnimateScale(handle, Vector2.One, m_spawnedItemScaleDuration, m_spawnedItemScaleEase);
            if (!await session.WaitAsync(m_pathAnimationExtraDelay))
                return;
            float seconds = m_durationCurve.Evaluate(Vector3.Distance(from, to)) * m_durationMultiplier;
            if (await session.WaitAsync(graphics.Fly(handle, GetTrailPath(from, to), seconds, m_throwEase)))
                ActuateItem(template, slotIndex, handle);
        }
        finally
        {
            if (session.IsCurrent)
            {
                m_activeThrowerCount--;
                m_usedSlots.Remove(slotIndex);
                BoardManager.RemoveFlags(slotIndex, DisableFlags);
            }
        }
    }

    private void ActuateItem(ItemTemplate template, int slot, GraphicHandle handle)
    {
        m_mushroomPlacedFeedback?.Play();
        if (Session.TryLand(template, new ItemAddress(slot, Layer.Default), handle, out Item item))
            Session.GraphicManager.ResetSorting(item);
    }
}
