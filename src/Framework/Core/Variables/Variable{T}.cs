using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <inheritdoc/>
public abstract class Variable<T> : Variable
{
    private readonly Dictionary<IEventHandler<ChangeEvent<T>>, Action<T>> m_configListeners = new(ReferenceEqualityComparer.Instance);

    [Designer]
    private T m_defaultValue;

    /// <summary>What was last written here. Readers get what <see cref="Config"/> says, if it takes part.</summary>
    private T m_value;

    protected Variable(T defaultValue = default!)
    {
        m_defaultValue = defaultValue;
        m_value = defaultValue;
    }

    /// <summary>Whether every write is logged.</summary>
    [Designer]
    public bool LogChanges { get; set; }

    public T DefaultValue => m_defaultValue;

    /// <summary>A write that changes the value stores it and tells the listeners. Its failures are logged.</summary>
    public T Value
    {
        get => UseConfig && Config.IsValidType<T>()
            ? Config.Get(ConfigName, m_value, IsPersistent ? ConfigFlags.Persistent : ConfigFlags.None)!
            : m_value;
        set
        {
            if (LogChanges)
                EngineLog.Info($"Variable {Name} changed from {Value} to {value}");
            Write(value);
            if (LogChanges)
                EngineLog.Info($"Variable {Name} after change: {Value}");
        }
    }

    /// <summary>The value last written here, which configuration may override.</summary>
    protected T OwnValue => m_value;

    /// <summary>Changes what is compared with later writes; neither the store nor a listener hears of it.</summary>
    public void SetValueWithoutNotify(T value) => m_value = value;

    public override void ResetToDefault() => Value = m_defaultValue;

    public override void ApplyValueAsDefault() => m_defaultValue = m_value;

    /// <summary>Takes a snapshot under the variable's name, besides what <see cref="Config"/> keeps.</summary>
    public override void Save()
    {
        if (Config.IsValidType<T>())
            GlobalSave.CurrentFile.Write(Name, m_value);
    }

    public override void Load()
    {
        if (Config.IsValidType<T>() && GlobalSave.HasKey(Name))
            m_value = GlobalSave.CurrentFile.Read<T>(Name);
    }

    public override Type GetDataType() => typeof(T);

    public override object? GetValueAsObject() => Value;

    public override void SetValueAsObject(object? value) => Value = (T)value!;

    /// <summary>A handler that listens already is not added again.</summary>
    /// <param name="priority">Counts only for variables that hold engine objects.</param>
    /// <param name="invokeImmediately">Tells the present value first. It doesn't for engine objects.</param>
    public void AddValueChangedListener(
        IEventHandler<ChangeEvent<T>> handler, Priority priority = Priority.Normal, bool invokeImmediately = false)
    {
        if (!Config.IsValidType<T>())
        {
            AddValueChangedListener(this, handler, priority);
            return;
        }

        RemoveValueChangedListener(handler);
        Action<T> listener = value =>
        {
            ChangeEvent<T> evt = new(Key, value, value);
            handler.OnEventReceived(ref evt);
        };
        m_configListeners.Add(handler, listener);
        Config.AddListener(ConfigName, listener, invokeImmediately);
    }

    public void RemoveValueChangedListener(IEventHandler<ChangeEvent<T>> handler)
    {
        if (!Config.IsValidType<T>())
            RemoveValueChangedListener(this, handler);
        else if (m_configListeners.Remove(handler, out Action<T>? listener))
            Config.RemoveListener(ConfigName, listener);
    }

    public override void AddValueChangedListener(object listener) =>
        AddValueChangedListener((IEventHandler<ChangeEvent<T>>)listener, Priority.Normal);

    public override void RemoveValueChangedListener(object listener)
    {
        var handler = (IEventHandler<ChangeEvent<T>>)listener;
        RemoveValueChangedListener(handler);
    }

    public override void NotifyNowEditor()
    {
        SetToConfig();
        ChangeEvent<T> change = new(Key, default!, m_value);
        EventManager.SendEvent(ref change, Key);
    }

    public void SetToConfig()
    {
        if (Config.IsValidType<T>())
            Config.Set(ConfigName, m_value, IsPersistent ? ConfigFlags.Default : ConfigFlags.DontSave);
    }

    protected abstract bool ValueEquals(T other);

    protected override void RuntimeInitialize()
    {
        m_value = m_defaultValue;
        if (IsPersistent && (!Config.IsValidType<T>() || TryLoad()))
            return;
        SetToConfig();
    }

    private bool TryLoad()
    {
        if (!Config.TryGet(ConfigName, out T? saved))
            return false;
        m_value = saved!;
        return true;
    }

    private void Write(T value)
    {
        if (IsDestroyed)
        {
            if (!Service.AppIsQuitting)
                EngineLog.Exception(new ObjectDisposedException(Name, "'This' reference in variable setter is null"));
            return;
        }

        try
        {
            if (ValueEquals(value))
                return;
            ChangeEvent<T> change = new(Key, m_value, value);
            m_value = value;
            if (UseConfig)
                SetToConfig();
            EventManager.SendEvent(ref change, Key);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException($"Failed to set value for {Name} of type {typeof(T).Name} with value {value}", exception));
        }
    }
}
