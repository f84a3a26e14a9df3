using Tallbrook.Board.View;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Flow;

/// <summary>Warns the player when few moves are left.</summary>
public sealed class LastMovesView : BoardSceneComponent<LastMovesView>
{
    /// <summary>Grows with each showing and hiding, which ends the one before.</summary>
    private int m_showing;

    /// <summary>In seconds.</summary>
    public float WaitDuration { get; set; } = 2f;

    public AnimationGroup AnimationGroup { get; set; } = null!;

    public async Promise ShowAsync()
    {
        int showing = ++m_showing;
        SceneObject.SetActive(true);
        AnimationGroup.AnimateIn();
        await AnimationGroup.WaitAsync();
        await Promise.Wait(WaitDuration);
        if (showing == m_showing)
            await LeaveAsync();
    }

    /// <summary>Does nothing while it isn't shown.</summary>
    public async Promise LeaveAsync()
    {
        if (!SceneObject.ActiveSelf)
            return;
        int showing = ++m_showing;
        AnimationGroup.AnimateOut();
        await AnimationGroup.WaitAsync();
        if (showing == m_showing)
            Hide();
    }

    /// <summary>At once.</summary>
    public void Hide()
    {
        m_showing++;
        if (!this.Exists())
            return;
        AnimationGroup.SetState(false);
        SceneObject.SetActive(false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SceneObject.SetActive(false);
    }
}
