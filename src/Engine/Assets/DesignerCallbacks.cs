namespace Tallbrook.Engine.Assets;

/// <summary>
/// What <see cref="DesignerEvent"/> and <see cref="DesignerEvent{T}"/> share: callbacks that belong to the design of the
/// game, bound by data or by a template's recipe, and listeners that come and go while it runs.
/// </summary>
public abstract class DesignerCallbacks<TCallback>
    where TCallback : Delegate
{
    /// <summary>How many callbacks are part of the design; listeners don't count.</summary>
    public int BoundCount { get; private set; }

    private protected TCallback? Callbacks { get; private set; }

    private protected TCallback? Listeners { get; private set; }

    /// <summary>Adds a callback for good. It runs before all listeners.</summary>
    public void Bind(TCallback callback)
    {
        Callbacks = (TCallback)Delegate.Combine(Callbacks, callback);
        BoundCount++;
    }

    /// <summary>Listeners run in the order in which they were added, also when one of them removes another meanwhile.</summary>
    public void Add(TCallback listener) => Listeners = (TCallback)Delegate.Combine(Listeners, listener);

    public void Remove(TCallback listener) => Listeners = (TCallback?)Delegate.Remove(Listeners, listener);

    public void RemoveAllListeners() => Listeners = null;

    private protected void BindAll(DesignerCallbacks<TCallback> other)
    {
        Callbacks = other.Callbacks;
        BoundCount = other.BoundCount;
    }
}
