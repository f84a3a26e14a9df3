using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>The difficulty that a state chooses for the next level.</summary>
public sealed class ConditionalResult : ConditionalTreeNode<ConditionalResult>
{
    [Designer]
    public DifficultyConfigGroup ConfigGroup { get; set; } = null!;

    /// <summary>Run each time the group is chosen, whatever their triggers and conditions.</summary>
    [Designer]
    public List<StateAction> OnSelected { get; set; } = [];

    public override ConditionalResult Evaluate(Context context) => this;

    public override string Describe(Context context) => $"\n  RETURN: {ConfigGroup.Name}";
}
