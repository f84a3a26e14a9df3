using System.Reflection;

namespace Tallbrook.Engine.Assets;

/// <summary>Something that happens, and what the design of the game and the running code make of it.</summary>
public sealed class DesignerEvent : DesignerCallbacks<Action>, IDesignerEvent
{
    /// <summary>An exception of a callback ends the call.</summary>
    public void Invoke()
    {
        Callbacks?.Invoke();
        Listeners?.Invoke();
    }

    Type? IDesignerEvent.ValueType => null;

    IDesignerEvent IDesignerEvent.Copy()
    {
        DesignerEvent copy = new();
        copy.BindAll(this);
        return copy;
    }

    void IDesignerEvent.Bind(object target, MethodInfo method, object?[]? argument) =>
        Bind(() => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, argument, null));
}
