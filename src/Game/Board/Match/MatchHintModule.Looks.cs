/*
 * Shows a hint on the board, either a move that makes a match or two special pieces side by side.
 * ShowHint checks that the hint still fits the board, then ShowMove or ShowPair creates offsets on
 * the graphics and keeps their handles in lists. Pulse takes the running time and writes colours
 * and positions into these offsets. HideHint takes everything back, straightens leaning items and
 * lets the pair effect fade. CreatePairOutline has to run before CreatePairEffect, which emits
 * from its mesh.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <content>How a hint looks: its items shine, and whoever has to move leans to where he would go.</content>
public sealed partial class MatchHintModule
{
    /// <summary>The seconds in which items stop leaning when the player has interrupted the hint.</summary>
    private const float StraightenDuration = 0.12f;

    private readonly List<OffsetHandle> m_colorOffsets = [];
    private readonly List<OffsetHandle> m_sortingOffsets = [];
    /// <summary>
    /// Way is the full lean, which Pulse scales by its weight.
    /// </summary>
    private readonly List<(OffsetHandle Offset, Vector3 Way)> m_leaningItems = [];

    /// <summary>Special pieces that are drawn before all others.</summary>
    private readonly List<Item> m_liftedItems = [];
    private Mesh m_pairOutline = null!;
    private ParticleSystem? m_pairEffect;
    private Material? m_pairMaterial;
    private TweenHandle m_pairFade;
    /// <summary>
    /// Set only where the effect exists, which lets FadePairEffect do without a null check.
    /// </summary>
    private bool m_isPairShown;

    /// <summary>How much of the hint is seen over time, from 0 to 1, again and again.</summary>
    [Designer]
    private Curve m_hintAnimationCurve = new(new Keyframe(0f, 0f), new Keyframe(0.5f, 1f), new Keyframe(1f, 0f));

    [Designer]
    private Color m_hintColor = new(1.3f, 1.3f, 1.3f);

    /// <summary>How far items lean to where they would go, as a share of the way.</summary>
    [Designer]
    private float m_positionOffsetMultiplier = 0.25f;

    /// <summary>Special pieces lean further by this factor.</summary>
    [Designer]
    private float m_boosterAnimationOffsetMultiplier = 1f;

    /// <summary>Plays around two special pieces.</summary>
    [Designer]
    private ParticleEffect? m_hintParticle;

    /// <summary>Half the width of the line on which its particles start, in cells.</summary>
    [Designer(Min = 0)]
    private float m_particleSpawnAreaThickness = 0.05f;

    [Designer]
    private Color m_enabledColor = Color.White;

    /// <summary>What the effect fades to when the hint ends.</summary>
    [Designer]
    private Color m_disabledColor = Color.White.WithAlpha(0f);

    [Designer(Min = 0)]
    private float m_particleDissaperDuration = 1f;

    [Designer]
    private EaseSelector m_particleDissaperEase = EaseSelector.FromBuiltIn(JTEase.OutQuad);

    private GraphicManager Graphics => Session.GraphicManager;

    /// <summary>The effect runs around two cells side by side.</summary>
    private void CreatePairOutline()
    {
        using UList<Vector3> corners = new(4, Allocator.Temp);
        // Two cells wide and one high around the origin, so that ShowPair can put it on the middle
        // between the cells and turn it for a vertical pair.
        corners.Add(new Vector3(1f, 0.5f, 0f));
        corners.Add(new Vector3(-1f, 0.5f, 0f));
        corners.Add(new Vector3(-1f, -0.5f, 0f));
        corners.Add(new Vector3(1f, -0.5f, 0f));
        m_pairOutline = BasicLineMeshGenerator.Generate(corners, m_particleSpawnAreaThickness);
    }

    private void CreatePairEffect()
    {
        if (m_hintParticle is null)
            return;
        (int layer, int order) = BoardOrder.HintedPair;
        m_pairEffect = ParticleSystem.Add(new SceneObject(m_hintParticle.Name), m_hintParticle, layer, order);
        // The effect gets a material of its own, because ShowPair and FadePairEffect change its
        // colour. It is made once and used again if the effect is created anew.
        m_pairEffect.Material = m_pairMaterial ??= new Material(m_pairEffect.Material!);
        m_pairEffect.EmitFrom(m_pairOutline);
    }

    /// <summary>
    /// MatchCells tells the two kinds apart: null stands for a pair of special pieces.
    /// </summary>
    private void ShowHint(Hint hint)
    {
        if (!CanShow(hint))
            Stop();
        else if (hint.MatchCells is { } cells)
            ShowMove(hint.SourceCell, hint.TargetCell, cells);
        else
            ShowPair(hint.SourceCell, hint.TargetCell);
    }

    /// <summary>The board may have changed since the hint was found.</summary>
    private bool CanShow(Hint hint)
    {
        foreach (int cell in hint.MatchCells ?? [hint.SourceCell, hint.TargetCell])
        {
            if (!IsSeen(cell, "No item at cell"))
                return false;
        }

        // The source cell is what leans in a move, so it is checked even if it isn't among the
        // match cells.
        return IsSeen(hint.SourceCell, "No item at src cell");
    }

    private bool IsSeen(int cell, string complaint)
    {
        // A missing item is logged as an error, while one that owns no graphic at the moment just
        // prevents the hint.
        if (Session.BoardManager.TryGetItem(cell, Layer.Default, out Item item))
            return Graphics.TryGetOwnedHandle(item, out _);

        Log.Exception(new InvalidOperationException($"{complaint} {cell}"));
        return false;
    }

    private void ShowMove(int sourceCell, int targetCell, int[] cells)
    {
        foreach (int cell in cells)
        {
            GraphicHandle graphic = GetGraphic(cell);
            m_colorOffsets.Add(Graphics.ColorOffset.Create(graphic));
            m_sortingOffsets.Add(Graphics.SortingOffset.Create(graphic, BoardOrder.Hinted));
        }

        Lean(sourceCell, targetCell, m_positionOffsetMultiplier);
    }

    private void ShowPair(int firstCell, int secondCell)
    {
        foreach (int cell in (ReadOnlySpan<int>)[firstCell, secondCell])
        {
            Item item = Session.BoardManager.GetItem(cell, Layer.Default);
            m_colorOffsets.Add(Graphics.ColorOffset.Create(GetGraphic(cell)));
            // Changes the sorting of the item itself instead of adding an offset, so HideHint has
            // to reset it by way of m_liftedItems.
            Graphics.BringToFront(item);
            m_liftedItems.Add(item);
        }

        // The two lean towards each other, with the default factors of 0.25 and 1 by a quarter of
        // the way each.
        Lean(firstCell, secondCell, m_positionOffsetMultiplier * m_boosterAnimationOffsetMultiplier);
        Lean(secondCell, firstCell, m_positionOffsetMultiplier * m_boosterAnimationOffsetMultiplier);
        if (m_pairEffect is null)
            return;
        Vector3 first = Session.BoardViewManager.GetSlotWorldPosition(firstCell);
        Vector3 second = Session.BoardViewManager.GetSlotWorldPosition(secondCell);
        m_pairEffect.Transform.Position = (first + second) / 2f;
        // Equal x means that one cell lies above the other, so the flat outline is turned upright.
        m_pairEffect.Transform.LocalRotation = Rotations.FromDegrees(first.X == second.X ? 90f : 0f);
        // A fade left over from the last hint would go on pulling the colour to m_disabledColor.
        m_pairFade.Kill();
        m_pairEffect.Material!.Set(ShaderProperty.Color, m_enabledColor);
        m_pairEffect.Play();
        m_isPairShown = true;
    }

    private void FadePairEffect()
    {
        m_pairEffect!.Stop();
        // Particles that are still out after Stop fade with the material. The handle is kept so
        // that the next pair can end the fade early.
        m_pairFade = m_pairEffect.Material!.JTColor(ShaderProperty.Color, m_disabledColor, m_particleDissaperDuration, m_particleDissaperEase);
    }

    private GraphicHandle GetGraphic(int cell) => Graphics.GetOwnedHandle(Session.BoardManager.GetItem(cell, Layer.Default));

    private void Lean(int cell, int targetCell, float share)
    {
        Vector3 way = Session.BoardViewManager.GetSlotWorldPosition(targetCell) - Session.BoardViewManager.GetSlotWorldPosition(cell);
        m_leaningItems.Add((Graphics.PositionOffset.Create(GetGraphic(cell)), share * way));
    }

    private void Pulse(float time)
    {
        // Time wraps at the last key. With the default curve 2.5 becomes 0.5 and gives weight 1,
        // while 3 becomes 0 and gives 0. The clamp keeps a curve that overshoots from leaning
        // items past their full way.
        float weight = Math.Clamp(m_hintAnimationCurve.Evaluate(time % m_hintAnimationCurve.LastTime), 0f, 1f);
        foreach (OffsetHandle offset in m_colorOffsets)
        {
            // An offset that is no longer valid has lost its graphic since the hint was shown. The
            // rest of this pulse is then skipped.
            if (!Graphics.ColorOffset.IsValid(offset))
            {
                // What is left of the hint makes no sense.
                StartHintTimer();
                return;
            }

            Graphics.ColorOffset.SetValue(offset, Color.Lerp(Color.White, m_hintColor, weight));
        }

        foreach ((OffsetHandle offset, Vector3 way) in m_leaningItems)
            Graphics.PositionOffset.SetValue(offset, weight * way);
    }

    private void HideHint()
    {
        foreach (OffsetHandle offset in m_colorOffsets)
            Graphics.ColorOffset.TryRemove(offset);
        foreach (OffsetHandle offset in m_sortingOffsets)
            Graphics.SortingOffset.TryRemove(offset);
        foreach ((OffsetHandle offset, _) in m_leaningItems)
            Straighten(offset);
        foreach (Item item in m_liftedItems)
        {
            // The piece may be gone, or its graphic may have been taken over, as matches do.
            if (item.IsValid && Graphics.HasOwnership(item))
                Graphics.ResetSorting(item);
        }

        // Has to come before Forget, which clears this flag along with the lists.
        if (m_isPairShown)
            FadePairEffect();
        Forget();
    }

    private void Straighten(OffsetHandle offset)
    {
        if (!Graphics.PositionOffset.IsValid(offset))
            return;
        // Replaces the pulsing offset by a tweened one that starts at the same value, so that the
        // item doesn't jump. Caught at weight 0.5 with a share of 0.25, it eases back from an
        // eighth of the way.
        Vector3 way = Graphics.PositionOffset.GetValue(offset);
        Graphics.PositionOffset.Remove(offset);
        TweenHandle tween = Graphics.AnimatePositionByOffset(offset.GHandle, way, Vector3.Zero, StraightenDuration, JTEase.OutQuad, out OffsetHandle rest);
        // The new offset is in none of the lists, so it is removed here once its tween is over,
        // even if another hint has begun.
        Graphics.WaitAndRemoveOffsetAsync(tween, Graphics.PositionOffset, rest).Forget();
    }

    /// <summary>The offsets end with their graphics.</summary>
    private void Forget()
    {
        m_colorOffsets.Clear();
        m_sortingOffsets.Clear();
        m_leaningItems.Clear();
        m_liftedItems.Clear();
        m_isPairShown = false;
    }
}
