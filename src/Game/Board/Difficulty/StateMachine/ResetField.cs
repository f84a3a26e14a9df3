using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>Gives a field the value that it begins with.</summary>
public sealed class ResetField : StateAction
{
    /// <summary>Finds the field whatever its case.</summary>
    [Designer]
    public string FieldName { get; set; } = "";

    public override void Execute(State state, Context context)
    {
        int index = state.Fields.FindIndex(field => field.Name.Equals(FieldName, StringComparison.OrdinalIgnoreCase));
        if (index < 0)
            throw MissingField(state, FieldName);
        context.SetValue(FieldName, state.Fields[index].Default);
    }

    public override string ToString() => $"{{Reset {FieldName}}}";
}
