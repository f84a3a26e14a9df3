namespace Tallbrook.Framework.Core;

/// <summary>One registration for the changes of a key.</summary>
internal abstract class ConfigListener(Delegate callback)
{
    public Delegate Callback { get; } = callback;

    /// <summary>Set for those who wait for their turn in a notification that runs.</summary>
    public bool IsRemoved { get; set; }

    /// <summary>Calls the listener with the value in the type that it asked for. Failures are logged.</summary>
    public abstract void Notify<TValue>(string key, TValue value);
}
