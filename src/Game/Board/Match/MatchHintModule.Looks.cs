using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.Match;

/// <content>How a hint looks: its items shine, and whoever has to move leans to where he would go.</content>
public sealed partial class MatchHintModule
{
    private static readonly SortingOffsetValue s_lift = new(LayerOffset: 0, OrderOffset: 50);

    private readonly List<OffsetHandle> m_colorOffsets = [];
    private readonly List<OffsetHandle> m_sortingOffsets = [];
    private readonly List<(OffsetHandle Offset, Vector3 Way)> m_leaningItems = [];

    /// <summary>How much of the hint is seen over time, from 0 to 1, again and again.</summary>
    [Designer]
    private Curve m_hintAnimationCurve = new(new Keyframe(0f, 0f), new Keyframe(0.5f, 1f), new Keyframe(1f, 0f));

    [Designer]
    private Color m_hintColor = new(1.3f, 1.3f, 1.3f);

    /// <summary>How far items lean to where they would go, as a share of the way.</summary>
    [Designer]
    private float m_positionOffsetMultiplier = 0.25f;

    private GraphicManager Graphics => Session.GraphicManager;

    private void ShowHint(Hint hint)
    {
        foreach (int cell in hint.Cells)
        {
            GraphicHandle graphic = GetGraphic(cell);
            m_colorOffsets.Add(Graphics.ColorOffset.Create(graphic));
            m_sortingOffsets.Add(Graphics.SortingOffset.Create(graphic, s_lift));
        }

        Lean(hint.SourceCell, hint.TargetCell, m_positionOffsetMultiplier);
    }

    private GraphicHandle GetGraphic(int cell) => Graphics.GetOwnedHandle(Session.BoardManager.GetItem(cell, Layer.Default));

    private void Lean(int cell, int targetCell, float share)
    {
        Vector3 way = Session.BoardViewManager.GetSlotWorldPosition(targetCell) - Session.BoardViewManager.GetSlotWorldPosition(cell);
        m_leaningItems.Add((Graphics.PositionOffset.Create(GetGraphic(cell)), share * way));
    }

    private void Pulse(float time)
    {
        float weight = Math.Clamp(m_hintAnimationCurve.Evaluate(time % m_hintAnimationCurve.LastTime), 0f, 1f);
        foreach (OffsetHandle offset in m_colorOffsets)
        {
            if (!Graphics.ColorOffset.IsValid(offset))
            {
                // What is left of the hint makes no sense.
                StartWaiting();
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
            Graphics.PositionOffset.TryRemove(offset);
        Forget();
    }

    /// <summary>The offsets end with their graphics.</summary>
    private void Forget()
    {
        m_colorOffsets.Clear();
        m_sortingOffsets.Clear();
        m_leaningItems.Clear();
    }
}
