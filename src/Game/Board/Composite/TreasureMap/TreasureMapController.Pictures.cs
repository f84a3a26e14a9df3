/*
 * Handles what a treasure map looks like. A covered cell has a quarter-tile cover on top and an
 * underlayer at the bottom, and the map's picture lies between them. Cover creates both parts, but
 * Uncover removes only the cover; the underlayer stays until Complete calls ReleaseUnderlayer.
 * CreateTreasureMapGraphic rents the picture, and FlyToGoalAsync returns it after the flight. The
 * tweens of pictures are kept in m_tweens, so that ForgetPictures can stop them on disposal.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Board.Composite;

/// <content>The cover, the picture below it, and the picture's flight.</content>
public sealed partial class TreasureMapController
{
    private const float PauseSeconds = 0.1f;
    private const float PulseSeconds = 0.5f;
    private const float PulseScale = 1.5f;
    private const float FlightSeconds = 1f;
    private const int PathSamples = 128;

    /// <summary>In cells: about the size of a goal's icon.</summary>
    private const float ArrivalSize = 0.7f;

    /// <summary>What hides a cell's items behind the picture, by the cell.</summary>
    private readonly Dictionary<int, GraphicHandle> m_underlayers = [];
    private readonly List<TweenHandle> m_tweens = [];

    /// <summary>Of the cover. Its first rule is that of the inside.</summary>
    [Designer]
    private RuleTile m_ruleTile = null!;

    [Designer]
    private Material? m_level2Material;

    /// <summary>One unit for each cell. Every map shows it from its lower left corner.</summary>
    [Designer]
    private Sprite m_mapTexture = null!;

    /// <summary>Where a cell opens.</summary>
    [Designer]
    private ParticleSystemReference? m_uncoverParticle;

    [Designer]
    private SfxAsset? m_uncoverSfx;

    [Designer]
    private SfxAsset? m_completeSfx;

    // Data may set these, but nothing depends on them.
    [Designer]
    private ChainId m_treasureMap2ChaindId;

    [Designer]
    private Sprite? m_treasureMap1x1Sprite;

    private SpriteRendererPool m_spriteRendererPool = null!;
    private QuarterTiles m_lvl2Graphics = null!;
    /// <summary>
    /// QuarterTiles.PerCell entries for each slot, written through MarkMask: 1 for a covered cell,
    /// 0 for an open one.
    /// </summary>
    private int[] m_lvl2Mask = [];

    [PublicAPI]
    public ChainId TreasureMap2ChaindId => m_treasureMap2ChaindId;

    [PublicAPI]
    public Sprite? TreasureMap1x1Sprite => m_treasureMap1x1Sprite;

    /// <summary>
    /// Can only be read between ResolveDependencies, which creates m_lvl2Graphics, and
    /// ForgetPictures, which drops it.
    /// </summary>
    public int GraphicCount => m_lvl2Graphics.GraphicCount + m_underlayers.Count;

    private SpriteMeshRenderer CreateTreasureMapGraphic(TreasureMapObstacleGroup group)
    {
        // The slots have to be sorted, so that the first and the last are opposite corners of the
        // rectangle.
        Vector3 first = Session.BoardViewManager.GetSlotWorldPosition(group.Slots[0]);
        Vector3 last = Session.BoardViewManager.GetSlotWorldPosition(group.Slots[^1]);
        // Positions are the middles of cells, so the distance is one short of the count. Corners
        // at (2, 1) and (4, 2) give 3 by 2 cells, and a middle of (3, 1.5) below.
        Vector2 cells = new(last.X - first.X + 1f, last.Y - first.Y + 1f);
        SpriteMeshRenderer picture = m_spriteRendererPool.Rent();
        // A new sprite on the shared texture, cut to the map's size. With 100 pixels per unit, 3
        // by 2 cells take 300 by 200 pixels from the lower left corner.
        picture.Sprite = new Sprite(
            m_mapTexture.Name, m_mapTexture.Texture, new Rect(m_mapTexture.PixelRect.Min, cells * m_mapTexture.PixelsPerUnit), m_mapTexture.PixelsPerUnit);
        picture.DrawMode = SpriteDrawMode.Simple;
        picture.Transform.Position = (first + last) / 2f;
        (picture.SortingLayer, picture.SortingOrder) = BoardOrder.TreasureMap;
        return picture;
    }

    private void Cover(int cell)
    {
        // The mask has to be written before UpdateAroundCell reads it for this cell and its
        // surroundings.
        QuarterTiles.MarkMask(cell, 1, m_lvl2Mask, Width);
        m_lvl2Graphics.CreateGraphic(cell);
        m_lvl2Graphics.UpdateAroundCell(cell, m_lvl2Mask);

        ref Graphic underlayer = ref Session.GetSystem<StaticSpriteGraphicController>()!.CreateGraphic(
            m_ruleTile.TilingRules[0].Sprite!, size: 1, 1f, usesShadow: false, out GraphicHandle handle);
        // The record is held by reference, so this value is stored in it and is there when
        // UpdateSorting runs below.
        underlayer.BaseSortingLayerValue = SortingUtility.BoardOverlay;
        ((SpriteMeshRenderer)underlayer.Target!).TemplateMaterial = m_level2Material;
        Session.GraphicManager.SetPosition(handle, Session.BoardViewManager.GetSlotWorldPosition(cell));
        Session.GraphicManager.UpdateSorting(handle);
        m_underlayers[cell] = handle;
    }

    private void Uncover(int cell)
    {
        QuarterTiles.MarkMask(cell, 0, m_lvl2Mask, Width);
        m_lvl2Graphics.DestroyGraphic(cell);
        m_lvl2Graphics.UpdateAroundCell(cell, m_lvl2Mask);
        Session.PlayEffect(m_uncoverParticle, Session.BoardViewManager.GetSlotWorldPosition(cell));
        SfxPlayer.Instance.PlaySfx(m_uncoverSfx);
    }

    private void ReleaseUnderlayer(int cell)
    {
        // The entry is removed together with the release, so a second call for the same cell does
        // nothing.
        if (m_underlayers.Remove(cell, out GraphicHandle handle))
            Session.GraphicManager.ReleaseGraphic(handle);
    }

    /// <summary>
    /// Grows the picture, flies it to the goal and returns it to the pool. The instability is held
    /// until the method ends, and so through both tweens.
    /// </summary>
    private async Promise FlyToGoalAsync(int chain, SpriteMeshRenderer picture)
    {
        GameSession session = Session;
        using DisposableInstability instability = session.StabilityManager.AddInstability(this);
        // Makes sure that the chain has an index among the goals before the flight is created for
        // it.
        session.WinConditionManager.GetOrAllocateIndex(chain, GoalFlags.None);
        using GoalFlight flight = new(session, chain);
        try
        {
            SfxPlayer.Instance.PlaySfx(m_completeSfx);
            picture.SortingLayer = SortingUtility.BoardUIOverlay;
            TweenHandle pulse = Track(picture.Transform.JTScale(new Vector3(PulseScale), PulseSeconds, JTEase.OutQuad));
            // If the wait fails or there is no target, the flight is left out and the picture goes
            // straight back to the pool.
            if (await flight.WaitAsync(pulse) && flight.TryGetTarget(out Vector3 target))
                await AnimatePath(picture, target);
        }
        finally
        {
            // The pool takes everything back when a session ends.
            if (session.IsCurrent)
                m_spriteRendererPool.Release(picture);
        }
    }

    /// <summary>The picture dips to the side before it rises, and shrinks on its way.</summary>
    private TweenHandle AnimatePath(SpriteMeshRenderer picture, Vector3 end)
    {
        Vector3 start = picture.Transform.Position;
        // From (2, 5) to (6, 9) the path runs by way of (3, 4): one unit towards the goal's side
        // and one down.
        UList<Vector3> points = new([start, start + new Vector3(start.X < end.X ? 1f : -1f, -1f, 0f), end], Allocator.Temp);
        TweenPathData path = TweenPathUtility.GetPathFromPoints(
            points, PathSamples, TweenPathDurationMode.DistanceBased, SampleDistributionMode.DistanceBased, tension: 0f);
        // The longer side decides. A picture of 3 by 2 units ends at 0.7 / 3, or about 0.23 of its
        // size.
        float arrivalScale = ArrivalSize / Math.Max(picture.Sprite!.Size.X, picture.Sprite.Size.Y);
        // It ends first, so that nothing moves the renderer once it is back in its pool.
        Track(picture.Transform.JTScale(new Vector3(arrivalScale), FlightSeconds - PauseSeconds, JTEase.InOutQuad));
        // Both tweens wait 0.1 seconds, so the shrinking ends after 1.0 seconds and the flight
        // after 1.1.
        return Track(picture.Transform.JTPath(path, FlightSeconds, JTEase.InQuad));
    }

    /// <summary>Lets a picture's tween begin after a pause, and end with the session.</summary>
    private TweenHandle Track(TweenHandle tween)
    {
        tween.SetDelay(PauseSeconds);
        m_tweens.Add(tween);
        return tween;
    }

    private void ForgetPictures()
    {
        // Goes through a copy, so that the list may change while tweens are being killed.
        foreach (TweenHandle tween in m_tweens.ToArray())
            tween.Kill();
        m_tweens.Clear();
        m_underlayers.Clear();
        m_lvl2Graphics = null!;
    }
}
