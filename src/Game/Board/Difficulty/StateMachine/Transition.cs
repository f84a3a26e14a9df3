using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>A way from one state to another, or back into the same one, which then begins anew.</summary>
[Designer]
public sealed class Transition
{
    public string Id { get; set; } = "";

    public State TargetState { get; set; } = null!;

    public List<PayloadData> Payload { get; set; } = [];

    /// <summary>Any of them opens it.</summary>
    public FSMTrigger Trigger { get; set; }

    public Condition? Condition { get; set; }

    public bool Evaluate(Context context, FSMTrigger trigger) => (Trigger & trigger) != 0 && Condition.Evaluate(context);
}
