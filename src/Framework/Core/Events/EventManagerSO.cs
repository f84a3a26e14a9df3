using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

/// <summary>An event bus that data can name.</summary>
public sealed class EventManagerSO : DataAsset, IDisposable
{
    [Designer(Min = 0)]
    private int m_capacity = 4;

    private EventManager? m_manager;

    /// <summary>Created when it is first asked for.</summary>
    public EventManager Manager => m_manager ??= new EventManager(m_capacity);

    [DesignerCallable]
    public void SendEventExposed() => Manager.SendEvent();

    /// <summary>Ends the bus; the next access creates a new one.</summary>
    public void Dispose()
    {
        m_manager?.Dispose();
        m_manager = null;
    }
}
