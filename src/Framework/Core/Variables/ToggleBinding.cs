/*
 * Keeps a toggle and a bool variable in step, or opposite with Negate, from creation until
 * destruction.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Core;

/// <summary>Lets a toggle show and change a variable.</summary>
public sealed class ToggleBinding : Component, IEventHandler<ChangeEvent<bool>>
{
    public Toggle Toggle { get; set; } = null!;

    public BoolVariable Variable { get; set; } = null!;

    /// <summary>The toggle is on while the variable is false.</summary>
    public bool Negate { get; set; }

    /// <summary>
    /// Doesn't notify, so the variable's change isn't written back to it.
    /// </summary>
    public void OnEventReceived(ref ChangeEvent<bool> evt) => Toggle.SetIsOnWithoutNotify(evt.NewValue ^ Negate);

    protected override void OnCreated()
    {
        Variable.AddValueChangedListener(this);
        // Set before the handler is added, so the first state isn't written back either.
        Toggle.IsOn = Variable.Value ^ Negate;
        Toggle.ValueChanged.Add(OnToggleValueChanged);
    }

    protected override void OnDestroyed()
    {
        Variable.RemoveValueChangedListener(this);
        Toggle.ValueChanged.Remove(OnToggleValueChanged);
    }

    /// <summary>
    /// The same XOR works both ways: with Negate, on stores false, and false shows as on.
    /// </summary>
    private void OnToggleValueChanged(bool isOn) => Variable.Value = isOn ^ Negate;
}
