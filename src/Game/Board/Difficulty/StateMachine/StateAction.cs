using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>Changes the values of the state that the machine is in.</summary>
public abstract class StateAction : DataAsset
{
    /// <summary>Any of them runs it.</summary>
    [Designer]
    public FSMTrigger Trigger { get; set; }

    /// <summary>Whether the log tells why the action didn't run.</summary>
    [Designer]
    public bool LogCondition { get; set; }

    [Designer]
    public Condition? Condition { get; set; }

    /// <summary>Fails if the state has no such field.</summary>
    public abstract void Execute(State state, Context context);

    protected static InvalidOperationException MissingField(State state, string field) =>
        FSMLog.Failure($"Field {field} not found in state {state.Name}");
}
