/*
 * Keeps a list of lit cells and fades them out frame by frame. AddHighlight rents a renderer from
 * the scene's pool, places it over the slot and appends an entry; AddHighlightRippleAsync calls it
 * cell by cell with waits between. The BoardLateUpdateEvent handler recolours the renderer of each
 * entry and, once it is faint enough, releases it and drops the entry. ResolveDependencies has to
 * run before the first highlight, and SubscribeToEvents before any can fade.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Lets cells flash. The pool takes the renderers of lit cells back by itself at the end of the session.</summary>
public sealed class CellHighlightManager : GameSystem<CellHighlightManager>, IEventHandler<BoardLateUpdateEvent>
{
    private static readonly Color[] s_rippleColors =
        [new(0.36f, 0.97f, 1f), new(1f, 0.43f, 0.76f), new(1f, 0.99f, 0.33f), new(0.59f, 1f, 0.35f), new(0.67f, 0.37f, 1f), new(1f, 0.68f, 0.43f)];

    /// <summary>In the order in which the cells were lit.</summary>
    private readonly List<CellHighlight> m_highlights = [];
    private SpriteRendererPool m_spriteRendererPool = null!;

    [Designer]
    private Sprite m_cellSprite = null!;

    /// <summary>The alpha at which a highlight has ended.</summary>
    [Designer]
    private float m_disableThreshold = 0.001f;

    [Designer]
    private JTEase m_fadeEase = JTEase.OutQuad;

    /// <summary>Seconds.</summary>
    [Designer(Min = 0.01)]
    private float m_baseDuration = 0.25f;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_spriteRendererPool = sceneContainer.Resolve<SpriteRendererPool>();
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<BoardLateUpdateEvent>(this);
    }

    /// <summary>A cell that is lit already stays as it is.</summary>
    /// <param name="durationMultiplier">Of the time in which it fades.</param>
    /// <param name="idleDuration">The seconds before it fades.</param>
    public void AddHighlight(int cell, Color color, float durationMultiplier = 1f, float idleDuration = 0f)
    {
        // As unsigned numbers negative indices become huge, so one comparison rejects both ends of
        // the range.
        if ((uint)cell >= (uint)SlotCount)
        {
            EngineLog.Error($"Invalid cell index {cell}", this);
            return;
        }

        // Keeps at most one entry for a cell, idle ones included, so overlapping ripples neither
        // stack renderers nor restart a fade.
        if (!Session.BoardManager.GetSlotEnabled(cell) || IsLit(cell))
            return;
        SpriteMeshRenderer renderer = m_spriteRendererPool.Rent();
        renderer.Sprite = m_cellSprite;
        renderer.Color = color;
        (renderer.SortingLayer, renderer.SortingOrder) = BoardOrder.LitCells;
        renderer.Transform.Position = Session.BoardViewManager.GetSlotWorldPosition(cell);
        // Fits the sprite's longer side to the slot and keeps its proportions: with a slot size of
        // 1, a sprite of 2 by 1 gets the scale 0.5 and covers 1 by 0.5.
        float scale = Session.BoardViewManager.GetSlotWorldSize(1) / Math.Max(m_cellSprite.Size.X, m_cellSprite.Size.Y);
        renderer.Transform.LocalScale = new Vector3(scale, scale, 1f);
        // The idle time is a negative start: with 0.5 the time runs from -0.5 up to 0 before the
        // fade sets in.
        m_highlights.Add(new CellHighlight(cell, renderer, color, m_baseDuration * durationMultiplier, -idleDuration));
    }

    /// <summary>Lights the cells of the range from the centre outwards, each in a colour of its own. Ends with the last one.</summary>
    /// <param name="explosionSpeedMultiplier">In slots a second.</param>
    /// <inheritdoc cref="AddHighlight"/>
    public async Promise AddHighlightRippleAsync(
        int origin, RangeParameters range, float explosionSpeedMultiplier, float durationMultiplier, float idleDuration)
    {
        GameSession session = Session;
        ToXY(origin, out int originX, out int originY);
        int reached = 0;
        foreach (int cell in IndexIterationUtility.GetIterator(origin, range, Width, Height))
        {
            ToXY(cell, out int x, out int y);
            // For a cell 2 columns and 1 row away, Manhattan gives 3 and Square gives 2.
            int distance = range.DistanceType switch
            {
                DistanceType.Manhattan => Math.Abs(x - originX) + Math.Abs(y - originY),
                DistanceType.Square => Math.Max(Math.Abs(x - originX), Math.Abs(y - originY)),
                _ => throw new ArgumentException($"No ripple has the shape {range.DistanceType}.", nameof(range)),
            };
            // Waits only when the distance grows, so cells of one ring light up together. This
            // relies on the iterator going outwards; a nearer cell that came late would be lit
            // without a wait.
            if (distance > reached)
            {
                // Only the step since the last ring counts: from distance 1 to 3 at speed 10 it
                // waits 0.2 seconds. If the wait returns false, the remaining cells stay dark.
                if (!await session.WaitAsync((distance - reached) / explosionSpeedMultiplier))
                    return;
                reached = distance;
            }

            AddHighlight(cell, s_rippleColors[Chance.Shared.Next(s_rippleColors.Length)], durationMultiplier, idleDuration);
        }
    }

    public void OnEventReceived(ref BoardLateUpdateEvent evt)
    {
        // Runs backwards because RemoveAt shifts only later entries, which have been handled
        // already.
        for (int i = m_highlights.Count - 1; i >= 0; i--)
        {
            CellHighlight highlight = m_highlights[i];
            // The clamp holds the share at 0 while the time is negative, which keeps an idle cell
            // at its full colour.
            float share = Math.Clamp(highlight.Time / highlight.Duration, 0f, 1f);
            // Starts from the stored colour, not the renderer's, so that the fade doesn't
            // compound. With OutQuad and an alpha of 0.8, half the duration leaves 0.2.
            float alpha = highlight.Color.A * (1f - JTNativeEaseFunctions.Evaluate(m_fadeEase, share));
            if (alpha <= m_disableThreshold)
            {
                m_spriteRendererPool.Release(highlight.Renderer);
                m_highlights.RemoveAt(i);
                continue;
            }

            highlight.Renderer.Color = highlight.Color.WithAlpha(alpha);
            // The entry is a struct, so the new time has to be written back into the list. It
            // advances after the drawing, so the first update shows the starting alpha.
            m_highlights[i] = highlight with { Time = highlight.Time + TimeUtility.ClampedDeltaTime };
        }
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_highlights.Clear();
    }

    private bool IsLit(int cell)
    {
        foreach (CellHighlight highlight in m_highlights)
        {
            if (highlight.Cell == cell)
                return true;
        }

        return false;
    }
}
