using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Render;

namespace Tallbrook.Ui;

/// <summary>
/// A popup that comes up by itself: a step of the home screen that lets the player at it and waits until it has gone. A deriving
/// class says when it is due.
/// </summary>
public abstract class HomePopup : Popup, IBlockSequence
{
    private bool m_isStep;

    /// <summary>This popup while a step waits for it. Whoever leads on from it can ask whether other steps will follow.</summary>
    protected ISequence? Step => m_isStep ? this : null;

    public abstract bool CanExecuteSequence();

    public bool WillExecuteBlockAction() => CanExecuteSequence();

    /// <summary>Runs in place of the step for a player in a hurry: he gets what the popup would have given him.</summary>
    public virtual void CollectAllSequenceRewards()
    {
    }

    public async Promise ExecuteSequenceAsync()
    {
        using ScreenHold hold = new ScreenHold().UnblockInput().OnRelease(() => m_isStep = false);
        m_isStep = true;
        EnterPopup();
        await Promise.WaitUntil(() => !this.Exists() || !(IsOpen || IsCanvasEnabled()));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        HomeSequence.Steps.AddChildRuntime(this);
    }
}
