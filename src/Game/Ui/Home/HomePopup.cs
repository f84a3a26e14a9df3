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

    public void CollectAllSequenceRewards()
    {
        if (CanExecuteSequence())
            OnSkipped();
    }

    /// <summary>A popup that pays lets its rewards fly behind the base call and waits until they have landed: the next step would cover them.</summary>
    public virtual async Promise ExecuteSequenceAsync()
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

    /// <summary>
    /// The popup was due, and the player began a level instead. Without an override it stays due and comes at his next visit; one that
    /// won't come again grants here what it would have given him.
    /// </summary>
    protected virtual void OnSkipped()
    {
    }
}
