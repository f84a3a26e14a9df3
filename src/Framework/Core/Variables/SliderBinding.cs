/*
 * Ties a slider, and optional texts for name and value, to one variable at a time. SetVariable
 * drops the old listener, then sets the slider's range, listens to the new variable and shows its
 * value. From then on a change of the variable redraws the view, while a move of the slider writes
 * to the variable and then redraws. A variable of another type gets its name shown, but no range,
 * listener or value.
 */
using System.Text;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Core;

/// <summary>Lets a slider show and change a variable: a whole number, a number or a switch.</summary>
public sealed class SliderBinding : Component,
    IEventHandler<ChangeEvent<int>>, IEventHandler<ChangeEvent<float>>, IEventHandler<ChangeEvent<bool>>
{
    private Variable? m_variable;

    public Slider Slider { get; set; } = null!;

    public IText? NameText { get; set; }

    public IText? ValueText { get; set; }

    /// <summary>Shows another variable from now on.</summary>
    public void SetVariable(Variable? variable)
    {
        // Has to run before the field changes, because Unregister finds the old variable through
        // it.
        Unregister();
        m_variable = variable;
        if (variable is null)
            return;
        NameText?.Text = variable.DisplayName.Length > 0 ? variable.DisplayName : variable.Name;
        Register();
        UpdateViewValue();
    }

    /// <summary>
    /// The event only triggers the redraw; the value is read from the variable itself.
    /// </summary>
    void IEventHandler<ChangeEvent<int>>.OnEventReceived(ref ChangeEvent<int> evt) => UpdateViewValue();

    void IEventHandler<ChangeEvent<float>>.OnEventReceived(ref ChangeEvent<float> evt) => UpdateViewValue();

    void IEventHandler<ChangeEvent<bool>>.OnEventReceived(ref ChangeEvent<bool> evt) => UpdateViewValue();

    protected override void OnCreated()
    {
        Slider.ValueChanged.Add(UpdateVariableValue);
        // Shows a variable that was set before creation; without one, the value text is set to
        // nothing.
        UpdateViewValue();
    }

    protected override void OnDestroyed()
    {
        Slider.ValueChanged.Remove(UpdateVariableValue);
        Unregister();
    }

    private void Register()
    {
        switch (m_variable)
        {
            case IntVariable variable:
                SetRange(variable.Min, variable.Max, wholeNumbers: true);
                // The variable's value type decides which of the three handler interfaces is
                // registered here.
                variable.AddValueChangedListener(this);
                break;
            case FloatVariable variable:
                SetRange(variable.Min, variable.Max, wholeNumbers: false);
                variable.AddValueChangedListener(this);
                break;
            case BoolVariable variable:
                SetRange(0f, 1f, wholeNumbers: true);
                variable.AddValueChangedListener(this);
                break;
        }
    }

    /// <summary>
    /// At most one of the casts succeeds; without a variable, or with one of another type, nothing
    /// happens.
    /// </summary>
    private void Unregister()
    {
        (m_variable as IntVariable)?.RemoveValueChangedListener(this);
        (m_variable as FloatVariable)?.RemoveValueChangedListener(this);
        (m_variable as BoolVariable)?.RemoveValueChangedListener(this);
    }

    private void SetRange(float min, float max, bool wholeNumbers)
    {
        Slider.MinValue = min;
        Slider.MaxValue = max;
        Slider.WholeNumbers = wholeNumbers;
    }

    private void UpdateViewValue()
    {
        StringBuilder builder = StringBuilderPool.Get();
        switch (m_variable)
        {
            case IntVariable variable:
                // Doesn't notify, so that showing a value doesn't lead back into
                // UpdateVariableValue.
                Slider.SetValueWithoutNotify(variable.Value);
                builder.AppendFast(variable.Value);
                break;
            case FloatVariable variable:
                Slider.SetValueWithoutNotify(variable.Value);
                builder.AppendFast(variable.Value, 3);
                break;
            case BoolVariable variable:
                Slider.SetValueWithoutNotify(variable.Value ? 1f : 0f);
                builder.Append(variable.Value);
                break;
        }

        ValueText?.SetText(builder);
        // Has to follow SetText, since it empties the builder that the text is set from.
        StringBuilderPool.ClearAndRelease(builder);
    }

    private void UpdateVariableValue(float value)
    {
        switch (m_variable)
        {
            case IntVariable variable:
                variable.SetValue(value);
                break;
            case FloatVariable variable:
                variable.SetValue(value);
                break;
            case BoolVariable variable:
                // A switch uses the range from 0 to 1: 1 gives true, while 0 and exactly 0.5 give
                // false.
                variable.Value = value > 0.5f;
                break;
        }

        // Shows what the variable holds now, which can differ from the slider's number: an int
        // variable given 2.5 rounds to 2.
        UpdateViewValue();
    }
}
