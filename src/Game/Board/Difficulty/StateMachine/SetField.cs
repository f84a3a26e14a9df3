/*
 * Writes a fixed number into a named field of the running state, as text, because the context
 * takes its values as strings.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Difficulty;

public sealed class SetField : StateAction
{
    [Designer]
    public string FieldName { get; set; } = "";

    [Designer]
    public float Value { get; set; }

    public override void Execute(State state, Context context)
    {
        // The name must match in case, unlike in ResetField; a miss throws before the context is
        // changed.
        if (!state.Fields.Exists(field => field.Name == FieldName))
            throw MissingField(state, FieldName);
        context.SetValue(FieldName, TypeConverter.Convert<float, string>(Value));
    }

    public override string ToString() => $"{{Set {FieldName} to {Value}}}";
}
