using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Core;

/// <summary>A named value of the game that code and designer data share. All of them stand in the data folder "Variables".</summary>
public abstract partial class Variable : DataAsset
{
    protected const float EditorValueWidth = 90f;

    [Designer]
    private string m_configName = "";

    /// <summary>Number of the variable in this run, from 1 on.</summary>
    public int Key { get; private set; }

    /// <summary>Whether the value outlives the run.</summary>
    [Designer]
    public bool IsPersistent { get; set; }

    /// <summary>Whether the value is read from and written to <see cref="Config"/>, where others can override it.</summary>
    [Designer]
    public bool UseConfig { get; set; } = true;

    /// <summary>Heading under which developers find the variable.</summary>
    [Designer]
    public string DisplayGroup { get; set; } = "";

    [Designer]
    public string DisplayName { get; set; } = "";

    [Designer]
    public int DisplayOrder { get; set; }

    /// <summary>The key in <see cref="Config"/>: the variable's name unless the data gives another.</summary>
    public string ConfigName
    {
        get => string.IsNullOrWhiteSpace(m_configName) ? Name : m_configName;
        set => m_configName = value;
    }

    public abstract Type GetDataType();

    public abstract object? GetValueAsObject();

    /// <exception cref="InvalidCastException">The value has another type than the variable.</exception>
    public abstract void SetValueAsObject(object? value);

    /// <summary>Adds a number to a numeric variable; others ignore it.</summary>
    public virtual void AddValueAsObject(object value)
    {
    }

    /// <summary>For callers that don't know the type of the value.</summary>
    /// <exception cref="InvalidCastException">The listener handles no changes of that type.</exception>
    public abstract void AddValueChangedListener(object listener);

    /// <inheritdoc cref="AddValueChangedListener(object)"/>
    public abstract void RemoveValueChangedListener(object listener);

    /// <summary>Stores the value that was set without notice, and tells the listeners.</summary>
    public abstract void NotifyNowEditor();

    /// <summary>Draws a row with which a developer changes the value, if the kind has one.</summary>
    public virtual void DrawEditor(Gui gui)
    {
    }

    public abstract void Save();

    public abstract void Load();

    public abstract void ResetToDefault();

    /// <summary>Makes the present value the default of this run.</summary>
    public abstract void ApplyValueAsDefault();

    /// <summary>Takes the value that the variable has at the start of a run.</summary>
    protected abstract void RuntimeInitialize();
}
