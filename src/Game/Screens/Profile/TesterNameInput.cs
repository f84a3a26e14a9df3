/*
 * Shows the stored name in the input field at start and writes later edits back to the variable.
 * Both properties must be set before OnStart.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.Screens;

/// <summary>Lets a tester write his name into a variable.</summary>
public sealed class TesterNameInput : Component
{
    public StringVariable NameVariable { get; set; } = null!;

    public InputField Input { get; set; } = null!;

    protected override void OnStart()
    {
        if (NameVariable.Value is { } name)
            Input.Text = name;
        // Added after the field is filled, so that first text isn't written back.
        Input.ValueChanged.Add(text => NameVariable.Value = text);
    }
}
