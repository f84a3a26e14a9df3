/*
 * Checks that baking refuses a level whose obstacle could not do its work on that board. The
 * constructor writes the item table and a sequence that lists the level "mill", so a test has to
 * add mill.txt before it calls Bake. The table test places one item as X in the bottom row of a 4
 * x 3 board and compares message, file and line. Item gives a template a chain whose id is 100
 * higher, so 105 in a component means the chain of loot.
 */
namespace Tallbrook.ContentBuilder.Tests;

public sealed class ObstacleRulesTests : IDisposable
{
    private const string Head = "id AAAAAAA1\nversion 1\nname Mill\ndifficulty Easy\nmoves 20\ncolors red blue green\n";
    private const string Static = "Obstacle, DisableLink, DisableMove, DisableSelfFall";
    private const string HitOnce = "DisableMultipleLinkDamage, DisableMultipleBombDamage";

    private readonly ContentFolder m_content = new();

    public ObstacleRulesTests()
    {
        // With pink added below, the dynamite asks for eight chains. Pink is not among the level's
        // colours, and that is what its case is refused for.
        string sticks = string.Join(", ", Enumerable.Repeat("\"chains/red\"", 7));
        // Some entries break a rule by themselves: thorns has a flag too many, bird a flag too
        // few, turtle lacks a component, and pillar_box counts chain 101 while the manager at the
        // end names 105. The crates get a chain each, 121 to 123, and so need three goals.
        string[] items =
        [
            Item("red", 1, "Default", "LinkItem"),
            Item("blue", 2, "Default", "LinkItem"),
            Item("green", 3, "Default", "LinkItem"),
            Item("pink", 4, "Default", "LinkItem"),
            Item("loot", 5, "Default", "Obstacle"),
            Item("mailbox", 6, "Default", Static, """{ "$type": "MailBox", "GoalChain": 105 }"""),
            Item("pillar_box", 7, "Default", Static, """{ "$type": "MailBox", "GoalChain": 101 }"""),
            Item("house", 8, "Default", Static, """{ "$type": "ItemSpawn", "TargetChain": 5, "Count": 10 }, { "$type": "AdditionalGoal", "TemplateId": 5, "Count": 10 }"""),
            Item("stump", 9, "Foreground", Static, """{ "$type": "MushroomThrowerObstacle", "TemplateId": 5 }"""),
            Item("ivy_stump", 10, "Foreground", Static, """{ "$type": "MushroomThrowerObstacle", "TemplateId": 11 }"""),
            Item("ivy", 11, "Overlay", "DisableBombDamageDestroy", """{ "$type": "Ivy" }"""),
            Item("thorns", 12, "Overlay", "DisableBombDamageDestroy, DisableReceiveLinkDamage", """{ "$type": "Ivy" }"""),
            Item("bird", 13, "Default", "Obstacle", """{ "$type": "ReachBottomDestroy" }"""),
            Item("turtle", 14, "Default", "Obstacle", """{ "$type": "Turtle" }"""),
            Item(
                "dynamite", 15, "Foreground", $"{Static}, {HitOnce}",
                $$"""{ "$type": "DynamiteObstacle", "Chains": [{{sticks}}, "chains/pink"] }"""),
            Item("igloo", 16, "Default", $"{Static}, PotentialGoal, {HitOnce}", """{ "$type": "Igloo", "Range": { "MaxDistance": 1 } }, { "$type": "BasicObstacle" }"""),
            Item("sweet", 17, "Default", Static, """{ "$type": "Lollipop", "TargetChain": 101, "SelectFrom": [{ "ItemId": { "Value": 17 } }] }, { "$type": "OverrideGoal" }"""),
            Item("jewel", 18, "Default", Static, """{ "$type": "LollipopSquare", "TargetChain": 104, "SelectFrom": [{ "ItemId": { "Value": 18 } }] }, { "$type": "OverrideGoal" }"""),
            .. Enumerable.Range(1, 3).Select(i => Item($"crate_{i}", 20 + i, "Default", "Obstacle, PotentialGoal")),
            """ "systems/mail": { "$type": "MailBoxComponentManager", "m_goalTargetChainId": { "Value": 105 } }""",
        ];
        // Item returns two JSON properties with a comma between them and none at the end, so
        // joining the entries by commas gives one valid object.
        m_content.Add("data/items/all.json", $"{{ {string.Join(",\n", items)} }}");
        m_content.Add("levels/town.txt", "id TOWN\nname Town\nmodified 2026-01-31\nsymbol i ivy\nsymbol 1 crate_1\nsymbol 2 crate_2\nsymbol 3 crate_3\nlevel mill\n");
    }

    public void Dispose() => m_content.Dispose();

    /// <summary>
    /// The house releases 10 pieces, but with three cells under ivy only the 8 cells of the upper
    /// rows are plain; a plain bottom row would give 11. Red, three crates and the igloo are
    /// already the 5 goals a level may have, so the ice would be a sixth. Two lollipops side by
    /// side fill no 2 x 2 square. The jewel's target, chain 104, is pink, which the level doesn't
    /// use. The mailbox posts chain 105, while the goal is red, 101.
    /// </summary>
    [Theory]
    [InlineData("mailbox", ". X . .", "No goal asks for what \"mailbox\" posts.")]
    [InlineData("pillar_box", ". X . .", "Mailboxes count their letters by another goal than that of \"pillar_box\".")]
    [InlineData("house", "i X i i", "The board has too few plain cells for what \"house\" releases.")]
    [InlineData("stump", ". X . .", "\"stump\" needs a goal of what it throws.")]
    [InlineData("ivy_stump", ". X . .", "\"ivy\" only works if it stands on the board from the start.")]
    [InlineData("thorns", ". X . .", "\"thorns\" can't have the flags DisableReceiveLinkDamage.")]
    [InlineData("bird", ". X . .", "\"bird\" needs the flags DisableBombDamageDestroy.")]
    [InlineData("turtle", ". X . .", "\"turtle\" needs the component MultiLevelProppellerPriority.")]
    [InlineData("dynamite", ". X . .", "\"dynamite\" needs the colour pink.")]
    [InlineData("igloo", "X 1 2 3", "There is no room for the goal of the igloo's ice.")]
    [InlineData("sweet", ". X X .", "The lollipop at 1,0 is in no square of four.")]
    [InlineData("jewel", ". X . .", "No colour of the level takes \"jewel\".")]
    public void An_obstacle_that_would_not_work_is_refused_in_its_row(string item, string row, string message)
    {
        m_content.Add("levels/town/mill.txt", $"{Head}goal 3 red\nsymbol X {item}\nmap\n . . . .\n . . . .\n {row}");

        var fault = Assert.IsAssignableFrom<ContentException>(Assert.Single(Assert.Throws<AggregateException>(m_content.Bake).InnerExceptions));
        Assert.Equal((message, m_content.PathOf("levels/town/mill.txt"), 12), (fault.Message, fault.File, fault.Line));
    }

    [Fact]
    public void An_igloo_must_not_reach_a_mailbox()
    {
        // The igloo at 0,1 reaches the mailbox at 1,0 with a MaxDistance of 1, so a diagonal step
        // counts as one. The goal has to be loot, chain 105, or the mailbox would be refused for
        // lacking its goal.
        m_content.Add("levels/town/mill.txt", $"{Head}goal 3 loot\nsymbol M mailbox\nsymbol G igloo\nmap\n . . . .\n G . . .\n . M . .");

        Assert.Equal("Ice under \"mailbox\" could never be broken.", Assert.Single(Assert.Throws<AggregateException>(m_content.Bake).InnerExceptions).Message);
    }

    /// <summary>With a chain of its own, whose id is 100 higher.</summary>
    private static string Item(string name, int id, string layer, string flags, string components = "") => $$"""
        "chains/{{name}}": { "$type": "ItemChain", "Guid": {{id + 100}} },
        "{{name}}": { "$type": "ItemTemplate", "Guid": {{id}}, "Chain": "chains/{{name}}", "m_layer": "{{layer}}", "m_flags": "{{flags}}", "Components": [{{components}}] }
        """;
}
