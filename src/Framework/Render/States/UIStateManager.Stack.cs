/*
 * Keeps the history of states pushed on layer one, so that popping brings back what a push had
 * hidden. PushState lowers the counters of the frames it hides and PopState raises the same ones,
 * which works because frames come and go only at the end of the list. A state is shown or hidden
 * through AddState and RemoveState only when its counter passes between 1 and 0.
 */
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Render;

public sealed partial class UIStateManager
{
    private readonly List<UIStackFrame> m_stack = new(5);

    /// <summary>Shows the state on layer one until it is popped.</summary>
    public void PushState(UIState state, PushMode pushMode)
    {
        // The counters go down before the new frame is on the list, or it would hide itself.
        if (pushMode == PushMode.HideAll)
            m_stack.ForEach(DecrementVisibilityCounter);
        else if (pushMode == PushMode.HideLast && m_stack.Count > 0)
            DecrementVisibilityCounter(m_stack[^1]);
        AddState(state, UILayer.One);
        m_stack.Add(new UIStackFrame(state.Original, pushMode));
    }

    /// <summary>Takes the last pushed state away and brings back what it had hidden.</summary>
    public void PopState()
    {
        if (m_stack.Count == 0)
        {
            EngineLog.Warning("No states to pop");
            return;
        }

        UIStackFrame frame = m_stack[^1];
        m_stack.RemoveAt(m_stack.Count - 1);
        RemoveState(frame.State, UILayer.One);
        if (frame.PushMode == PushMode.HideAll)
            m_stack.ForEach(IncrementVisibilityCounter);
        else if (frame.PushMode == PushMode.HideLast && m_stack.Count > 0)
            IncrementVisibilityCounter(m_stack[^1]);
    }

    /// <summary>Pops the state only if it was pushed last.</summary>
    public void PopState(UIState state)
    {
        if (m_stack.Count > 0 && m_stack[^1].State != state.Original)
            EngineLog.Exception(new InvalidOperationException($"State {state.Name} is not the top state on the stack"));
        else
            PopState();
    }

    private void DecrementVisibilityCounter(UIStackFrame frame)
    {
        if (--frame.VisibilityCounter == 0)
            RemoveState(frame.State, UILayer.One);
    }

    /// <summary>
    /// Push A, then B with HideLast, then C with HideAll: A is at -1 and B at 0. Popping C makes
    /// them 0 and 1, so only B returns.
    /// </summary>
    private void IncrementVisibilityCounter(UIStackFrame frame)
    {
        if (++frame.VisibilityCounter == 1)
            AddState(frame.State, UILayer.One);
    }
}
