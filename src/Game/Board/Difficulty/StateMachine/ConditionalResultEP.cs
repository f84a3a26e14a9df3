using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>The end of the way to a state to start in.</summary>
public sealed class ConditionalResultEP : ConditionalTreeNode<EntryPoint>
{
    [Designer]
    public EntryPoint Value { get; set; } = null!;

    public override EntryPoint Evaluate(Context context) => Value;

    public override string Describe(Context context) => $"\n  RETURN: {Value}";
}
