using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Core;

/// <summary>Lets a toggle switch a variable between two texts.</summary>
public sealed class ToggleStringBinding : Component, IEventHandler<ChangeEvent<string>>
{
    public Toggle Toggle { get; set; } = null!;

    public StringVariable Variable { get; set; } = null!;

    /// <summary>The toggle is on while the variable has this text, in capitals or not.</summary>
    public string OnValue { get; set; } = "";

    public string OffValue { get; set; } = "";

    public void OnEventReceived(ref ChangeEvent<string> evt) => Toggle.SetIsOnWithoutNotify(IsOn(evt.NewValue));

    protected override void OnCreated()
    {
        Variable.AddValueChangedListener(this);
        Toggle.IsOn = IsOn(Variable.Value);
        Toggle.ValueChanged.Add(OnToggleValueChanged);
    }

    protected override void OnDestroyed()
    {
        Variable.RemoveValueChangedListener(this);
        Toggle.ValueChanged.Remove(OnToggleValueChanged);
    }

    private bool IsOn(string value) => string.Equals(value, OnValue, StringComparison.OrdinalIgnoreCase);

    private void OnToggleValueChanged(bool isOn) => Variable.Value = isOn ? OnValue : OffValue;
}
