namespace Tallbrook.Engine.Scene;

/// <summary>
/// The running components that override one hook, by execution order and then by age. Components that join during a
/// run are first called in the next one.
/// </summary>
internal sealed class HookList(ComponentHooks hook, Action<Component> call)
{
    private readonly List<Component> m_components = [];
    private readonly List<Component> m_joining = [];

    /// <summary>Set when a listed component has stopped running.</summary>
    public bool IsDirty { get; set; }

    public void Add(Component component)
    {
        // A component that was switched off and on again within a frame keeps its place.
        if ((component.ListedHooks & hook) != 0)
            return;
        component.ListedHooks |= hook;
        m_joining.Add(component);
    }

    public void Run()
    {
        Tidy();
        for (int i = 0; i < m_components.Count; i++)
            call(m_components[i]);
    }

    /// <summary>Runs and forgets the components, for hooks that are called once.</summary>
    public void RunOnce()
    {
        Tidy();
        for (int i = 0; i < m_components.Count; i++)
        {
            // Forgotten first: who is off when its turn comes may be switched on again before the run ends.
            m_components[i].ListedHooks &= ~hook;
            call(m_components[i]);
        }

        m_components.Clear();
    }

    private void Tidy()
    {
        if (IsDirty)
        {
            IsDirty = false;
            int kept = 0;
            for (int i = 0; i < m_components.Count; i++)
            {
                Component component = m_components[i];
                if (component.IsRunning)
                    m_components[kept++] = component;
                else
                    component.ListedHooks &= ~hook;
            }

            m_components.RemoveRange(kept, m_components.Count - kept);
        }

        foreach (Component component in m_joining)
        {
            if (component.IsRunning)
                Insert(component);
            else
                component.ListedHooks &= ~hook;
        }

        m_joining.Clear();
    }

    private void Insert(Component component)
    {
        int index = m_components.Count;
        while (index > 0 && m_components[index - 1].Type.ExecutionOrder > component.Type.ExecutionOrder)
            index--;
        m_components.Insert(index, component);
    }
}
