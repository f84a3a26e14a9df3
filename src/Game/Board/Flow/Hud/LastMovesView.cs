using Tallbrook.Board.View;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Flow;

/// <summary>Warns the player when few moves are left.</summary>
public sealed class LastMovesView : BoardSceneComponent<LastMovesView>
{
    private const float ShownSeconds = 2f;

    public AnimationGroup AnimationGroup { get; set; } = null!;

    public async Promise ShowAsync()
    {
        SceneObject.SetActive(true);
        AnimationGroup.AnimateIn();
        await AnimationGroup.WaitAsync();
        await Promise.Wait(ShownSeconds);
        AnimationGroup.AnimateOut();
        await AnimationGroup.WaitAsync();
        SceneObject.SetActive(false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SceneObject.SetActive(false);
    }
}
