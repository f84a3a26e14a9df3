using System.Globalization;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Core;

public sealed class IntVariable : Variable<int>
{
    /// <summary>Lower end of the slider that shows the variable. The value itself is free.</summary>
    [Designer]
    public int Min { get; set; }

    /// <summary>Upper end of the slider that shows the variable.</summary>
    [Designer]
    public int Max { get; set; }

    public void Add(int value) => Value += value;

    public void Multiply(int value) => Value *= value;

    public void Negate() => Value = -Value;

    /// <summary>Rounds to the nearest whole number, halves to the even one.</summary>
    public void SetValue(float f) => Value = (int)MathF.Round(f);

    public override void AddValueAsObject(object value)
    {
        if (value is not int)
            EngineLog.Warning($"Int value obj is not int, actual type: {value.GetType().FullName}");
        Add(Convert.ToInt32(value, CultureInfo.InvariantCulture));
    }

    public override void DrawEditor(Gui gui)
    {
        if (Min == Max)
            return;
        using Gui.Group row = gui.Horizontal();
        float value = gui.Slider(Value, Min, Max);
        if (value != Value)
            SetValue(value);
        gui.Space(6f);
        gui.Label(Value.ToString("0", CultureInfo.InvariantCulture), EditorValueWidth);
    }

    protected override bool ValueEquals(int other) => other == OwnValue;
}
