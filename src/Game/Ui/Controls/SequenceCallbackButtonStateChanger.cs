using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;

namespace Tallbrook.Ui;

/// <summary>Locks a button while a sequence runs.</summary>
public sealed class SequenceCallbackButtonStateChanger : Component
{
    public Sequence Sequence { get; set; } = null!;

    /// <summary>The one on the same object unless it is set.</summary>
    public Button? Button { get; set; }

    protected override void OnCreated()
    {
        Button ??= SceneObject.GetComponent<Button>();
        Sequence.OnStart += Lock;
        Sequence.OnEnd += Unlock;
    }

    protected override void OnDestroyed()
    {
        Sequence.OnStart -= Lock;
        Sequence.OnEnd -= Unlock;
    }

    private void Lock() => Button!.IsInteractable = false;

    private void Unlock() => Button!.IsInteractable = true;
}
