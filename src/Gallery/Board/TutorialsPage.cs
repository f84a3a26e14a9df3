/*
 * Builds levels of 7 by 7 cells whose tutorials are written as JSON text. Entry wraps a text, a
 * box height and extra settings into one object, and PowerUp calls it with the settings that tool
 * tutorials share. GetItem, ChainOf and Cells supply the ids and cells that go into those
 * settings. Start puts the entries in a level with a prepared bottom row and runs it.
 */
using Tallbrook.App;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Gallery;

/// <summary>The kinds of tutorials, one after the other on one board. Follow them with the pointer.</summary>
internal static class TutorialsPage
{
    private const int Size = 7;
    /// <summary>
    /// A bare JSON property with no comma, so settings that follow it have to bring their own.
    /// </summary>
    private const string Skippable = """ "TapToSkip": true """;

    [GalleryPage("tutorials")]
    public static void Build() => Start(
        Entry<HighlightIconWithTemplateIdTutorial>("The card of a new item.", $$"""
            {{Skippable}}, "targetItemTemplateId": { "Value": {{GetItem("obstacles/crate_1").Guid}} }, "ItemName": "Crate"
            """, y: 0.3f),
        Entry<GoalTutorial>("Goals and moves, with a picture.", Skippable + """, "AlsoHighlightMoves": true, "Image": "ui/otter_cheering" """, y: 0.76f),
        Entry<HighlightAllWithChainIdTutorial>("All items of a chain.", $$"""{{Skippable}}, "TargetChainId": {{ChainOf("colors/red")}}"""),
        Entry<HighlightSlotsTutorial>("The items of some cells.", $$"""{{Skippable}}, "TargetSlotsArray": {{Cells((0, 0), (3, 3), (6, 0))}}"""),
        Entry<MatchTutorial>("A swap to make.", $$"""
            "TargetSlots": {{Cells((2, 1), (2, 0))}}, "AdditionalHighlightSlots": {{Cells((0, 0), (1, 0), (3, 0))}}
            """),
        Entry<ForceInteractionDynamicTutorial>("An item to tap, wherever it is.", $$"""
            "WaitForStabilization": true, "TargetChainIds": [{{ChainOf("specials/rocket_vertical")}}]
            """));

    /// <summary>
    /// The argument is the name of the JSON property that receives the cell (3, 2). The last two
    /// pages of tools keep the default name, Target.
    /// </summary>
    [GalleryPage("tutorials-power-ups")]
    public static void BuildPowerUps() => Start(
        PowerUp<HammerPowerUpTutorial>("Target"),
        PowerUp<TrainPowerUpTutorial>("TargetRow"),
        PowerUp<HydrantPowerUpTutorial>("TargetColumn"),
        PowerUp<CauldronPowerUpTutorial>(),
        PowerUp<ZeplinPowerUpTutorial>());

    /// <summary>
    /// In the lower left corner, swapping (2, 1) with (2, 0), as the MatchTutorial entry asks,
    /// brings the red item from slot 7 + 2 = 9 down to slot 2. Slots 0 to 3 are then four reds in a
    /// row, and the green item in slot 4 keeps the row from growing to five.
    /// </summary>
    private static void Start(params TutorialEntry[] tutorials)
    {
        LevelV2 level = SpecialsPage.MakeLevel("Tutorials", Size);
        level.Goals!.Add(new LevelGoalV2(GetItem("colors/red").Chain.Guid, Count: 99, GoalFlags.Animated));
        level.Tutorials = [.. tutorials];
        // One swap makes a rocket in the lower left corner.
        foreach ((int slot, string color) in ((int, string)[])[(0, "red"), (1, "red"), (2, "blue"), (3, "red"), (Size + 2, "red"), (4, "green")])
            level.Items![slot] = new LevelItemEntry(GetItem("colors/" + color).Guid, IsGroup: false, slot, Layer.Default);
        // Comes last, because the goals, tutorials and fixed items have to be in the level when it
        // starts.
        BoardStage.Build().StartLevel(level, GameSessionTriggerType.PlayTest);
    }

    /// <summary>
    /// Invariant formatting writes 0.9 with a point under any culture, as JSON requires. The text
    /// goes in unescaped, so it must not contain quotes or backslashes, and the settings must be
    /// properties without outer braces.
    /// </summary>
    private static TutorialEntry Entry<T>(string text, string settings, float y = 0.9f)
        where T : Tutorial =>
        new(typeof(T).Name, FormattableString.Invariant($$"""{ "Text": "{{text}}", "TextBoxPosition": [0.5, {{y}}], {{settings}} }"""), typeof(T).Name);

    /// <param name="aim">The setting that names its cell, if it has one.</param>
    private static TutorialEntry PowerUp<T>(string aim = "Target")
        where T : PowerUpTutorialBase => Entry<T>("Take the tool.", $$"""
            "WaitForStabilization": true, "TextSecond": "Now use it.", "TextBoxPositionSecond": [0.5, 0.78], "{{aim}}": { "X": 3, "Y": 2 }
            """, y: 0.3f);

    private static ItemTemplate GetItem(string name) => EngineHost.Current.Assets.Get<ItemTemplate>("items/" + name);

    private static string ChainOf(string item) => $$"""{ "Value": {{GetItem(item).Chain.Guid}} }""";

    /// <summary>
    /// Cells((0, 0), (3, 3)) gives { "Slots": [{ "X": 0, "Y": 0 }, { "X": 3, "Y": 3 }] }.
    /// </summary>
    private static string Cells(params (int X, int Y)[] cells) =>
        $$"""{ "Slots": [{{string.Join(", ", cells.Select(static cell => $$"""{ "X": {{cell.X}}, "Y": {{cell.Y}} }"""))}}] }""";
}
