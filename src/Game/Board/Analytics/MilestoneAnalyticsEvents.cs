/*
 * Defines two events for notable results, which differ in how they are written: one takes its
 * parameters from its field, the other writes its two values by hand.
 */
using Tallbrook.Analytics;

namespace Tallbrook.Board.Analytics;

/// <summary>One of a few chosen levels was won for the first time.</summary>
public sealed class LevelSpecifiedCompleteEvent : AnalyticsEvent<LevelSpecifiedCompleteEvent>
{
    public int level;

    /// <summary>
    /// The level is part of the name, so 20 gives level_20. Set the field before the name is read.
    /// </summary>
    public override string event_name => $"level_{level}";

    protected override ParameterTable<LevelSpecifiedCompleteEvent> Parameters => ParameterTable<LevelSpecifiedCompleteEvent>.OwnFields;
}

/// <summary>The very first level was played unusually well.</summary>
public sealed class HighSkillUserAnalyticsEvent(float moveUsagePerc, float comboPerMove) : AnalyticsEvent<HighSkillUserAnalyticsEvent>
{
    public float move_usage_perc = moveUsagePerc;
    public float combo_per_move = comboPerMove;

    public override string event_name => "high_skill_user";

    public override bool HighPriority => true;

    /// <summary>
    /// A value added to this event must also be written here.
    /// </summary>
    protected override void WriteAdditionalParametersTo(JsonWriter writer)
    {
        writer.WritePropertyName("move_usage_perc");
        writer.WriteValue(move_usage_perc);
        writer.WritePropertyName("combo_per_move");
        writer.WriteValue(combo_per_move);
    }
}
