/*
 * Holds a text, empty at first, that developers type freely or, where there are options, pick from
 * a dropdown.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Core;

public sealed class StringVariable() : Variable<string>("")
{
    /// <summary>
    /// A field, not a property, because DrawEditor passes it by ref.
    /// </summary>
    public bool IsDropdownOpen;
    public float ScrollPosition;

    /// <summary>What developers can choose from.</summary>
    [Designer]
    public string[] Options { get; set; } = [];

    public override void DrawEditor(Gui gui)
    {
        string? value = Options.Length > 0 ? gui.Dropdown(null, Value, Options, ref IsDropdownOpen, ref ScrollPosition) : gui.TextField(Value);
        // Null from either control leaves the value as it is.
        if (value is not null && value != Value)
            Value = value;
    }

    protected override bool ValueEquals(string other) => other == OwnValue;
}
