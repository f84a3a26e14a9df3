/*
 * Parses the level's flags from the context's text and tests them against the wanted ones.
 * Evaluating and describing both go through GetFlags, so both throw a FormatException when the
 * text can't be parsed.
 */
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>Asks for the rules of the level that was begun last.</summary>
public sealed class ConditionLevelFlag : Condition
{
    /// <summary>The names of the level's flags.</summary>
    public const string Field = "level_flags";

    [Designer]
    public EnumComparison Comparison { get; set; } = EnumComparison.Any;

    [Designer]
    public LevelFlags Flags { get; set; }

    public override bool EvaluateInternal(Context context)
    {
        LevelFlags flags = GetFlags(context);
        // With flags 0b011 and 0b110 wanted, the common part is 0b010, so Any and NotEqual hold
        // and the others fail. If no flag is wanted, All and None hold and Any fails.
        return Comparison switch
        {
            EnumComparison.All => (flags & Flags) == Flags,
            EnumComparison.Any => (flags & Flags) != 0,
            EnumComparison.None => (flags & Flags) == 0,
            EnumComparison.Equal => flags == Flags,
            EnumComparison.NotEqual => flags != Flags,
            _ => throw new InvalidOperationException($"Unknown comparison type: {Comparison}"),
        };
    }

    public override string Describe(Context context) => $"{Field}=({GetFlags(context):F}) {Comparison} ({Flags})\n";

    private static LevelFlags GetFlags(Context context)
    {
        // The text may list several names separated by commas, or be a number. Names must match in
        // case.
        string value = context.GetValue(Field);
        return Enum.TryParse(value, out LevelFlags flags) ? flags : throw new FormatException($"Value {value} is not a number. Key: LevelFlag");
    }
}
