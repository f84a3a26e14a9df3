/*
 * An event that carries a value: bound callbacks get it first and listeners after them, and a copy
 * takes over only the bound ones.
 */
using System.Reflection;

namespace Tallbrook.Engine.Assets;

/// <inheritdoc cref="DesignerEvent"/>
public sealed class DesignerEvent<T> : DesignerCallbacks<Action<T>>, IDesignerEvent
{
    /// <inheritdoc cref="DesignerEvent.Invoke"/>
    public void Invoke(T value)
    {
        Callbacks?.Invoke(value);
        Listeners?.Invoke(value);
    }

    Type? IDesignerEvent.ValueType => typeof(T);

    IDesignerEvent IDesignerEvent.Copy()
    {
        DesignerEvent<T> copy = new();
        copy.BindAll(this);
        return copy;
    }

    /// <summary>
    /// A null argument passes on the event's own value, whereas an empty array calls a method
    /// without parameters.
    /// </summary>
    void IDesignerEvent.Bind(object target, MethodInfo method, object?[]? argument) =>
        Bind(value => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, argument ?? [value], null));
}
