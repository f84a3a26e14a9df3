/*
 * Passes each call on to the groups in AnimationGroups, one after another in list order. The list
 * starts out empty, and then showing, hiding and sliding in do nothing.
 */
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>What slides in around the board together with it.</summary>
public sealed class BoardSlidingUI : BoardSceneComponent<BoardSlidingUI>
{
    public IReadOnlyList<AnimationGroup> AnimationGroups { get; set; } = [];

    public void Hide() => SetState(false);

    public void Show() => SetState(true);

    public void SlideIn()
    {
        foreach (AnimationGroup group in AnimationGroups)
            group.AnimateIn();
    }

    private void SetState(bool isIn)
    {
        foreach (AnimationGroup group in AnimationGroups)
            group.SetState(isIn);
    }
}
