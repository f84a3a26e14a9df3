/*
 * Checks how difficulty conditions decide by the texts in a Context and the settings in Config. A
 * test fills one of these first, then hands a type name and a piece of JSON to Evaluate, which has
 * the host's data build the condition and runs it against the context. The conditions are created
 * by name, so the constructor has to register their assembly before that. xUnit makes a new
 * instance for each case, so no case sees the context of another.
 */
using Tallbrook.Board.Difficulty;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Board.Difficulty;

public sealed class ConditionTests : IDisposable
{
    /// <summary>
    /// It carries its own $type because it stands inside a group's list, where the type name given
    /// to Evaluate doesn't reach. Without a Comparison the numbers have to be equal, so with x = 2
    /// this one holds and Three fails.
    /// </summary>
    private const string Two = """{ "$type": "ConditionNumberComparison", "Key": "x", "Value": 2 }""";
    private const string Three = """{ "$type": "ConditionNumberComparison", "Key": "x", "Value": 3 }""";

    private readonly HeadlessHost m_host = new();
    private readonly Context m_context = new();

    public ConditionTests() => m_host.Host.Data.Register(typeof(Condition).Assembly);

    public void Dispose() => m_host.Dispose();

    /// <summary>
    /// 2.0005 and 1.9995 pass as 2, which makes NotEqual false and GreaterThanOrEqual true, while
    /// 1.9 and 2.1 are too far off.
    /// </summary>
    [Theory]
    [InlineData("Equal", "2.0005", true)]
    [InlineData("NotEqual", "2.0005", false)]
    [InlineData("GreaterThan", "2", false)]
    [InlineData("LessThan", "1.9", true)]
    [InlineData("GreaterThanOrEqual", "1.9995", true)]
    [InlineData("LessThanOrEqual", "2.1", false)]
    public void Numbers_are_equal_when_they_are_near(string comparison, string value, bool expected)
    {
        m_context.SetValue("x", value);
        m_context.SetValue("two", "2");
        Assert.Equal(expected, Evaluate(nameof(ConditionNumberComparison), $$"""{ "Key": "x", "Comparison": "{{comparison}}", "Value": 2 }"""));
        // Here both sides come from the context, which is why "two" had to be set as text beside
        // x.
        Assert.Equal(expected, Evaluate(nameof(ConditionFieldComparison), $$"""{ "Field1": "x", "Comparison": "{{comparison}}", "Field2": "two" }"""));
    }

    /// <summary>
    /// With x = 2, a range includes its upper end. A missing list of values is an empty set, so
    /// NotIn holds. A null entry in a group counts as met, and an empty And group holds while an
    /// empty Or group doesn't.
    /// </summary>
    [Theory]
    [InlineData("ConditionNumberRange", """{ "Key": "x", "MinValue": 1, "MaxValue": 2 }""", true)]
    [InlineData("ConditionNumberRange", """{ "Key": "x", "Comparison": "NotIn", "MinValue": 1, "MaxValue": 2 }""", false)]
    [InlineData("ConditionNumberRange", """{ "Key": "x", "Comparison": "NotIn", "MinValue": 2.5, "MaxValue": 3 }""", true)]
    [InlineData("ConditionNumberSet", """{ "Key": "x", "Values": [1, 2, 3] }""", true)]
    [InlineData("ConditionNumberSet", """{ "Key": "x", "Values": [1, 2.5] }""", false)]
    [InlineData("ConditionNumberSet", """{ "Key": "x", "Comparison": "NotIn" }""", true)]
    [InlineData("ConditionAndGroup", $$"""{ "AndConditions": [{{Two}}, null] }""", true)]
    [InlineData("ConditionAndGroup", $$"""{ "AndConditions": [{{Two}}, {{Three}}] }""", false)]
    [InlineData("ConditionAndGroup", "{}", true)]
    [InlineData("ConditionOrGroup", $$"""{ "OrConditions": [{{Three}}, {{Two}}] }""", true)]
    [InlineData("ConditionOrGroup", $$"""{ "OrConditions": [{{Three}}, null] }""", true)]
    [InlineData("ConditionOrGroup", "{}", false)]
    public void Values_are_looked_up_in_ranges_sets_and_groups(string type, string json, bool expected)
    {
        m_context.SetValue("x", "2");
        Assert.Equal(expected, Evaluate(type, json));
    }

    [Theory]
    [InlineData("All", false)]
    [InlineData("Any", true)]
    [InlineData("None", false)]
    [InlineData("Equal", false)]
    [InlineData("NotEqual", true)]
    public void The_rules_of_the_level_are_compared_as_a_set(string comparison, bool expected)
    {
        // Hard is shared, Easy is missing and DisableHints is extra: enough for Any, too little
        // for All, too much for None, and the two sets differ.
        Config.Set("level_flags", "Hard, DisableHints");
        Assert.Equal(expected, Evaluate("ConditionLevelFlag", $$"""{ "Comparison": "{{comparison}}", "Flags": "Easy, Hard" }"""));
    }

    [Fact]
    public void The_last_difficulty_is_known_by_its_name()
    {
        ConditionLastUsedGroup condition = new() { Config = new DifficultyConfigGroup { Name = "calm" } };
        Assert.False(condition.Evaluate(m_context));
        Config.Set("last_used_diff_cfg", "calm");
        Assert.True(condition.Evaluate(m_context));
    }

    [Fact]
    public void A_value_that_is_missing_or_no_number_fails_the_condition()
    {
        // The value is looked up and parsed although there is no set to compare it with, so a bad
        // key or text shows even then.
        Assert.Throws<KeyNotFoundException>(() => Evaluate("ConditionNumberSet", """{ "Key": "x" }"""));
        m_context.SetValue("x", "many");
        Assert.Throws<FormatException>(() => Evaluate("ConditionNumberSet", """{ "Key": "x" }"""));
    }

    private bool Evaluate(string type, string json) => m_host.Host.Data.Create<Condition>(type, json, "test").Evaluate(m_context);
}
