namespace Tallbrook.Engine.Animation;

/// <summary>
/// Something that happens whenever one animator enters a state. Each animator has its own, so the fields can hold what
/// belongs to its object.
/// </summary>
public abstract class StateCallback
{
    /// <summary>Runs in the animator's next step after the change of state, also in layers without weight.</summary>
    protected internal abstract void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer);
}
