using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>A tree of questions that leads to an answer.</summary>
public abstract class ConditionalTreeNode<T> : DataAsset
    where T : class
{
    /// <summary>The answer, or null if the way ends without one.</summary>
    public abstract T? Evaluate(Context context);

    /// <summary>The way to the answer, a line for each step.</summary>
    public abstract string Describe(Context context);
}
