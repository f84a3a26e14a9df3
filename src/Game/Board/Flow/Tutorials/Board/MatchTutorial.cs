using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Flow;

/// <summary>
/// Lights a swap and lets the hand make it over and over. Any match of the player ends it. As long as the swap does something, no
/// other cells can be swiped.
/// </summary>
public sealed class MatchTutorial : Tutorial
{
    [Designer]
    private float m_handMoveRestartDelay = 0.5f;

    [Designer]
    private float m_handMoveDuration = 0.5f;

    [Designer]
    private JTEase m_handMoveEase = JTEase.Linear;

    [Designer]
    private float m_fadeInDuration = 0.3f;

    [Designer]
    private JTEase m_fadeInEase = JTEase.Linear;

    [Designer]
    private float m_fadeOutDuration = 0.4f;

    [Designer]
    private JTEase m_fadeOutEase = JTEase.Linear;

    /// <summary>The hand goes from the first to the second; with fewer there is none.</summary>
    [Designer]
    public SlotArray TargetSlots { get; set; } = new();

    /// <summary>The rest of the window.</summary>
    [Designer]
    public SlotArray AdditionalHighlightSlots { get; set; } = new();

    /// <summary>Their items are lifted outside the window.</summary>
    [Designer]
    public SlotArray NonStencilHighlightSlots { get; set; } = new();

    /// <summary>Its items are lifted wherever they are.</summary>
    [Designer]
    public ChainId TargetChainId { get; set; }

    [Designer]
    public float HighlightVertexOffset { get; set; } = 0.03f;

    public override void Start()
    {
        Listen((ref ManualMatchCompletedEvent _) => Finish());
        // Special pieces that are swapped or tapped make no match.
        Listen((ref MoveUsedEvent _) => Finish());
        // A special piece or a tool may have taken what was to be swapped.
        Listen((ref CascadeStableEvent _) => ConfineSwipes());
        ConfineSwipes();
        ShowContent();
        HighlightSlots(SlotsOf([.. TargetSlots.Slots, .. AdditionalHighlightSlots.Slots]), HighlightVertexOffset);
        HighlightEach(SlotsOf(NonStencilHighlightSlots.Slots).Concat(SlotsWith(TargetChainId)));
        if (TargetSlots.Slots is [var from, var to, ..])
            MoveHandAsync(Session.BoardViewManager.GetSlotWorldPosition(from.X, from.Y), Session.BoardViewManager.GetSlotWorldPosition(to.X, to.Y)).Forget();
        base.Start();
    }

    public override void Dispose()
    {
        base.Dispose();
        TutorialView.Hide(hideInstant: true);
    }

    public void DisableAllInput() => DisableAllSwipes();

    public void EnableAllInput() => EnableSwipes(AllSlots());

    public void EnableTargetInput() => EnableSwipes(SlotsOf(TargetSlots.Slots));

    private void ConfineSwipes()
    {
        EnableAllInput();
        if (SlotsOf(TargetSlots.Slots).ToArray() is not [var from, var to, ..] || !CanSwap(from, to))
            return;
        DisableAllInput();
        EnableTargetInput();
    }

    private bool CanSwap(int from, int to)
    {
        MatchManager matches = Session.GetSystem<MatchManager>()!;
        return matches.Solver.IsSolution(from, to)
            || (Session.BoardManager.TryGetItem(from, Layer.Default, out Item item1) && Session.BoardManager.TryGetItem(to, Layer.Default, out Item item2)
                && matches.Combo.TryGetCombo(item1, item2, out _));
    }

    private async Promise MoveHandAsync(Vector3 from, Vector3 to)
    {
        TutorialView view = TutorialView;
        UiImage hand = view.HandImage;
        hand.Color = Color.White.WithAlpha(0f);
        hand.Enabled = true;
        view.HandTrail.SceneObject.SetActive(true);
        view.HandTrail.Play();
        while (!IsDisposed)
        {
            hand.Transform.Position = from;
            if (!await PlayAsync(hand.JTAlpha(1f, m_fadeInDuration, m_fadeInEase), hasTrail: false)
                || !await PlayAsync(hand.Transform.JTMove(to, m_handMoveDuration, m_handMoveEase), hasTrail: true)
                || !await PlayAsync(hand.JTAlpha(0f, m_fadeOutDuration, m_fadeOutEase), hasTrail: false))
            {
                return;
            }

            if (!await Session.WaitAsync(m_handMoveRestartDelay))
                return;
        }
    }

    /// <returns>Whether the tutorial still runs.</returns>
    private async Promise<bool> PlayAsync(TweenHandle motion, bool hasTrail)
    {
        TutorialView.HandTrail.IsEmissionEnabled = hasTrail;
        return await Session.WaitAsync(TutorialView.SetHandTween(motion)) && !IsDisposed;
    }
}
