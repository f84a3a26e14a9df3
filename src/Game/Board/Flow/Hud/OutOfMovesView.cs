/*
 * Pops up a banner along with its feedback. ShowAsync ends with the banner in place, where it
 * stays until HideAsync is called.
 */
using Tallbrook.Board.View;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Flow;

/// <summary>Tells the player that he has run out of moves.</summary>
public sealed class OutOfMovesView : BoardSceneComponent<OutOfMovesView>
{
    public AnimationGroup AnimationGroup { get; set; } = null!;

    public Feedback? Feedback { get; set; }

    public async Promise ShowAsync()
    {
        Feedback?.Play();
        SceneObject.SetActive(true);
        AnimationGroup.AnimateIn();
        await AnimationGroup.WaitAsync();
    }

    public async Promise HideAsync()
    {
        AnimationGroup.AnimateOut();
        await AnimationGroup.WaitAsync();
        // Comes after the wait, since switching the object off earlier would cut the shrinking
        // short.
        SceneObject.SetActive(false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SceneObject.SetActive(false);
    }
}
