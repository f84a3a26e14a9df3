/*
 * Writes a variable's value and maximum into a text when the component is enabled and when the
 * variable reports a change.
 */
using System.Text;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.Ui;

/// <summary>Shows an integer variable with its maximum, as in "3/5".</summary>
public sealed class IntVariableConsumer : Component, IEventHandler<ChangeEvent<int>>
{
    public IntVariable Variable { get; set; } = null!;

    public UiText Text { get; set; } = null!;

    public string Separator { get; set; } = "/";

    /// <summary>
    /// The event is only a signal; SetText reads both numbers from the variable.
    /// </summary>
    public void OnEventReceived(ref ChangeEvent<int> evt) => SetText();

    public void SetText()
    {
        StringBuilder builder = StringBuilderPool.Get();
        Text.SetText(builder.Append(Variable.Value).Append(Separator).Append(Variable.Max));
        StringBuilderPool.ClearAndRelease(builder);
    }

    /// <summary>
    /// Variable must be set by now, and must stay the same until OnDestroyed, which unsubscribes
    /// from whatever it holds then.
    /// </summary>
    protected override void OnCreated() => Variable.AddValueChangedListener(this);

    protected override void OnEnabled() => SetText();

    protected override void OnDestroyed() => Variable.RemoveValueChangedListener(this);
}
