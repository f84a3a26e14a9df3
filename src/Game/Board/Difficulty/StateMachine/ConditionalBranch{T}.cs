using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>A question of the tree.</summary>
public abstract class ConditionalBranch<T> : ConditionalTreeNode<T>
    where T : class
{
    [Designer]
    public Condition? Condition { get; set; }

    /// <summary>Without it the way goes on with <see cref="False"/>, whatever the condition says.</summary>
    [Designer]
    public ConditionalTreeNode<T>? True { get; set; }

    [Designer]
    public ConditionalTreeNode<T>? False { get; set; }

    public override T? Evaluate(Context context) => GetNext(context)?.Evaluate(context);

    public override string Describe(Context context) =>
        $"\n  {(Condition.Evaluate(context) ? "TRUE" : "FALSE")}: {Condition?.Describe(context)}{GetNext(context)?.Describe(context)}";

    private ConditionalTreeNode<T>? GetNext(Context context) => Condition.Evaluate(context) ? True ?? False : False;
}
