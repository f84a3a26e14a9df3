using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Hands every new value of a variable to consumers while it is enabled.</summary>
public abstract class BaseObserver<T, TVariable> : Component, IEventHandler<ChangeEvent<T>>
    where TVariable : Variable<T>
{
    /// <summary>To be changed with <see cref="SetVariable"/> once the component runs.</summary>
    public TVariable? Variable { get; set; }

    /// <summary>Whether the consumers get the present value when the component is enabled.</summary>
    public bool NotifyOnEnable { get; set; } = true;

    public IReadOnlyList<IConsumer<T>> Consumers { get; set; } = [];

    public DesignerEvent<T> OnModified { get; } = new();

    /// <summary>Watches another variable from now on and hands out its value at once.</summary>
    public void SetVariable(TVariable variable)
    {
        Unregister();
        Variable = variable;
        if (IsRunning)
            variable.AddValueChangedListener(this);
        PropagateValueToConsumers(variable.Value);
    }

    public void OnEventReceived(ref ChangeEvent<T> evt) => PropagateValueToConsumers(evt.NewValue);

    protected override void OnEnabled()
    {
        if (!Variable.Exists())
            return;
        if (NotifyOnEnable)
            PropagateValueToConsumers(Variable.Value);
        Variable.AddValueChangedListener(this);
    }

    protected override void OnDisabled() => Unregister();

    protected virtual void PropagateValueToConsumers(T value)
    {
        OnModified.Invoke(value);
        foreach (IConsumer<T> consumer in Consumers)
            consumer.Consume(value);
    }

    private void Unregister()
    {
        if (Variable.Exists())
            Variable.RemoveValueChangedListener(this);
    }
}
