/*
 * Adds Amount, negative to subtract, to a number that the context keeps as text; failures throw,
 * and FSM logs them.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Difficulty;

public sealed class AddToField : StateAction
{
    [Designer]
    public string FieldName { get; set; } = "";

    [Designer]
    public float Amount { get; set; }

    public override void Execute(State state, Context context)
    {
        // Without this check GetValue could fall back to a game-wide value, and SetValue would
        // store the sum as a state's value.
        if (!state.Fields.Exists(field => field.Name == FieldName))
            throw MissingField(state, FieldName);
        string value = context.GetValue(FieldName);
        if (!TypeConverter.TryConvert(value, out float number))
            throw FSMLog.Failure($"Field {FieldName} in state {state.Name} is not a number: {value}");
        context.SetValue(FieldName, TypeConverter.Convert<float, string>(number + Amount));
    }

    public override string ToString() => $"{{Add {Amount} to {FieldName}}}";
}
