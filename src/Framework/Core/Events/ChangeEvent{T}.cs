namespace Tallbrook.Framework.Core;

/// <summary>A variable has a new value. Variables that are kept in <see cref="Config"/> don't tell the old one.</summary>
public struct ChangeEvent<T>(int variableKey, T oldValue, T newValue) : IEvent
{
    public bool IsConsumed { get; set; }

    public int VariableKey { get; } = variableKey;

    public T OldValue { get; } = oldValue;

    public T NewValue { get; } = newValue;
}
