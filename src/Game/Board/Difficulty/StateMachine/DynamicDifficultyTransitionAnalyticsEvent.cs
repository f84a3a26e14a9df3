using Tallbrook.Analytics;

namespace Tallbrook.Board.Difficulty;

/// <summary>The player has come into another state of the difficulty's machine.</summary>
/// <param name="context">The values of that state, which follow the event's own.</param>
public sealed class DynamicDifficultyTransitionAnalyticsEvent(string fromState, string toState, string transitionId, string trigger, Context? context)
    : AnalyticsEvent<DynamicDifficultyTransitionAnalyticsEvent>
{
    public string from_state = fromState;
    public string to_state = toState;
    public string transition_id = transitionId;
    public string trigger = trigger;

    public override string event_name => "dyn_diff_fsm_transition";

    public override bool HighPriority => true;

    protected override ParameterTable<DynamicDifficultyTransitionAnalyticsEvent> Parameters =>
        ParameterTable<DynamicDifficultyTransitionAnalyticsEvent>.OwnFields;

    protected override void WriteParametersTo(JsonWriter writer)
    {
        base.WriteParametersTo(writer);
        if (MetaWrite || context is null)
            return;
        foreach ((string name, string value) in context.Variables)
            writer.WriteParameter(name, value);
    }
}
