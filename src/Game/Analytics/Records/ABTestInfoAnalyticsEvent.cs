/*
 * Reports which variant of a test the player got, and whether the assignment was local. The test
 * and variant are written as plain members of the record, is_local as a parameter; the outside
 * services get all three as texts.
 */
namespace Tallbrook.Analytics;

public readonly record struct ABTestInfo(string? Name, string? Variant)
{
    /// <summary>
    /// Stands in for a real test when the event is made by its parameterless constructor.
    /// </summary>
    public static ABTestInfo Default => new("game_mode", "link_match");

    /// <summary>
    /// The doubled braces are literal, so the default reads {game_mode: link_match}.
    /// </summary>
    public override string ToString() => $"{{{Name}: {Variant}}}";
}

/// <summary>The player is in this group of a test.</summary>
public sealed class ABTestInfoAnalyticsEvent(ABTestInfo info, bool isLocal) : AnalyticsEvent<ABTestInfoAnalyticsEvent>
{
    public string? ab_test_name = info.Name;
    public string? ab_test_variant = info.Variant;
    public bool is_local = isLocal;

    public ABTestInfoAnalyticsEvent()
        : this(ABTestInfo.Default, isLocal: false)
    {
    }

    public override string event_name => "ab_test_info";

    public override bool HighPriority => true;

    public override void WriteTo(JsonWriter writer)
    {
        base.WriteTo(writer);
        writer.WriteKeyValue("ab_test_name", ab_test_name);
        writer.WriteKeyValue("ab_test_variant", ab_test_variant);
    }

    public override void GetThirdPartyParams(List<KeyValuePair<string, string>> parameters)
    {
        parameters.Add(new("ab_test_name", ab_test_name ?? NorbelAnalytics.NULL_STR));
        parameters.Add(new("ab_test_variant", ab_test_variant ?? NorbelAnalytics.NULL_STR));
        // Text here, "True" or "False", whereas WriteParametersTo gives the same flag as int_value
        // 1 or 0.
        parameters.Add(new("is_local", is_local.ToString()));
    }

    protected override void WriteParametersTo(JsonWriter writer)
    {
        base.WriteParametersTo(writer);
        writer.WriteParameter(new EventParameter("is_local", is_local));
    }
}
