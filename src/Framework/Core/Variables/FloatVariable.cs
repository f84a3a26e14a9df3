/*
 * Holds a float that code can add to, scale or negate, and that developers can drag on a slider.
 * The arithmetic starts from OwnValue and stores through Value. ValueEquals allows a tolerance
 * that grows with the numbers: around 1000 it is 0.001, so 1000 and 1000.0005 count as equal.
 */
using System.Globalization;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Core;

public sealed class FloatVariable : Variable<float>
{
    /// <inheritdoc cref="IntVariable.Min"/>
    [Designer]
    public float Min { get; set; }

    /// <inheritdoc cref="IntVariable.Max"/>
    [Designer]
    public float Max { get; set; }

    public static implicit operator float(FloatVariable variable) => variable.Value;

    public void Add(float value) => Value = OwnValue + value;

    public void Multiply(float value) => Value = OwnValue * value;

    public void Negate() => Value = -OwnValue;

    public void SetValue(float f) => Value = f;

    /// <summary>
    /// Takes other number types and numeric text as well, with a point as the decimal sign; text
    /// that is no number throws.
    /// </summary>
    public override void AddValueAsObject(object value) => Add(Convert.ToSingle(value, CultureInfo.InvariantCulture));

    public override void DrawEditor(Gui gui)
    {
        // With both ends practically equal there is nothing to slide, so no row is drawn.
        if (MathF.Abs(Min - Max) <= 0.001f)
            return;
        using Gui.Group row = gui.Horizontal();
        float value = gui.Slider(Value, Min, Max);
        if (value != Value)
            SetValue(value);
        gui.Space(6f);
        gui.Label(Value.ToString("0.000", CultureInfo.InvariantCulture), EditorValueWidth);
    }

    /// <summary>Differences beyond the sixth digit don't count.</summary>
    protected override bool ValueEquals(float other) =>
        MathF.Abs(OwnValue - other) < MathF.Max(0.000001f * MathF.Max(MathF.Abs(OwnValue), MathF.Abs(other)), 8f * float.Epsilon);
}
