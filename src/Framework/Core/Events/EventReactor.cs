using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Lets a scene answer to the events of a bus that data names.</summary>
public sealed class EventReactor : Component, IEventHandler
{
    public EventManagerSO EventManager { get; set; } = null!;

    public DesignerEvent Response { get; } = new();

    public void OnEventReceived() => Response.Invoke();

    protected override void OnEnabled() => EventManager.Manager.AddListener(this);

    protected override void OnDisabled() => EventManager.Manager.RemoveListener(this);
}
