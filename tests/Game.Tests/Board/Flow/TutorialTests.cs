/*
 * Puts tutorials on small boards and checks which input they let through, what they undo at their
 * end and how they follow each other. Entry builds a tutorial from a kind and JSON settings, a
 * set-up callback places it in the level, and a few frames must pass before it runs and gestures
 * can be tried. The last test plays shipped levels through a MachinePlayer, with Pupil as a style
 * that adds no moves of its own.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.PowerUps;
using Tallbrook.Framework.Core;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.Board.Flow;

public sealed class TutorialTests
{
    /// <summary>
    /// Rows run from the top down while y counts from the bottom. Swapping (3, 0) with (2, 0) turns
    /// rrgr into rrrg, a match, and (2, 1) holds the special piece '-'.
    /// </summary>
    private const string Rows = """
        ybyb
        pg-p
        rrgr
        """;

    private const string Skippable = """ "TapToSkip": true """;

    /// <summary>
    /// The target slots of the last tutorial include (9, 0), beyond the four columns; the swap of
    /// the other two must still end it.
    /// </summary>
    [Fact]
    public void Tutorials_follow_each_other_and_put_back_what_they_lifted()
    {
        using TestBoard board = Start(
            ("GoalTutorial", Skippable + """, "TapToSkipDelay": 1, "FromANewerGame": 1, "Image": { "File": 0 }, "Prefab": { "File": 0 }"""),
            ("HighlightAllWithChainIdTutorial", Skippable),
            ("MatchTutorial", """ "TargetSlots": { "Slots": [{ "X": 3, "Y": 0 }, { "X": 2, "Y": 0 }, { "X": 9, "Y": 0 }] }"""));
        // Start has already run the first tutorial for ten frames, yet its step 0 is expected
        // below: the event comes when a step is done, not when it begins.
        board.Record<TutorialStepEvent>(e => $"step {e.Step}");
        board.Record<TutorialsCompletedEvent>(e => $"all {e.TutorialCount}");
        GoalViewManager goals = board.Session.SceneDependencyContainer.Resolve<GoalViewManager>();
        Assert.Equal("Lifted", goals.Transform.Parent!.SceneObject.Name);

        // Ten frames are less than the skip delay, so the tap mustn't skip the tutorial, and
        // neither gesture may reach the board.
        board.Swipe((3, 0), (2, 0));
        board.Tap((2, 1));
        Assert.Equal((Rows, 0), (board.ToString(), board.TakeEvents().Length));
        board.Step(60);
        board.Tap((0, 0));
        Assert.Equal("Top", goals.Transform.Parent!.SceneObject.Name);
        board.Tap((0, 0));
        board.Step(200);
        Assert.False(board.Session.TutorialManager.IsTutorialCompleted());
        board.Swipe((3, 0), (2, 0));
        board.Settle();
        Assert.Equal(["step 0", "step 1", "step 2", "all 3"], board.TakeEvents());
    }

    /// <summary>
    /// In the first two cases the shown swap does something: rrgr becomes rrrg, or two special
    /// pieces meet. In the last, both slots hold r, so nothing would change and play stays free.
    /// </summary>
    [Theory]
    [InlineData("bbyb\nrrgr", 3, 2, false)]
    [InlineData("bbyb\nrr-|", 3, 2, false)]
    // A swap that does nothing mustn't lock the player in
    [InlineData("bbyb\nrrgr", 0, 1, true)]
    public void Only_the_shown_swap_can_be_made_if_it_does_something(string rows, int from, int to, bool isFree)
    {
        using TestBoard board = TestBoard.From(rows, setUp: level => level.Tutorials = [Entry("MatchTutorial", $$"""
            "TargetSlots": { "Slots": [{ "X": {{from}}, "Y": 0 }, { "X": {{to}}, "Y": 0 }] }
            """)]);
        board.Step(30);
        // Would turn bbyb into bbby. An empty slot, drawn as '.', tells that it went through.
        board.Swipe((3, 1), (2, 1));
        board.Settle();
        Assert.Equal((isFree, isFree), (board.ToString().Contains('.', StringComparison.Ordinal), board.Session.TutorialManager.IsTutorialCompleted()));

        board.Swipe((3, 0), (2, 0));
        board.Settle();
        Assert.DoesNotContain('r', board.ToString());
    }

    [Theory]
    [InlineData("ForceInteractionDynamicTutorial")]
    [InlineData("ForceSlotInteractionDynamicTutorial")]
    public void A_forced_tap_is_all_that_the_player_can_do(string kind)
    {
        using TestBoard board = TestBoard.From(Rows, setUp: level => level.Tutorials = [Entry(kind, $$"""
            "TargetChainIds": [{ "Value": {{TestBoard.TemplateOf('-').Chain.Guid}} }], "m_targetSlot": { "X": 2, "Y": 1 }, "m_targetLayer": {{(int)Layer.Default}}
            """)]);
        // A block that isn't the tutorial's own. It must outlive the tutorial, which may take back
        // only what it disabled itself.
        board.Session.InputManager.DisableSlotInput(0);
        board.Step(30);
        board.Swipe((3, 0), (2, 0));
        board.Swipe((2, 1), (1, 1));
        board.Settle();
        string beforeTap = board.ToString();

        board.Tap((2, 1));
        board.Settle();
        bool keptOtherBlock = !board.Session.InputManager.IsSlotInputEnabled(0);
        board.Session.InputManager.EnableSlotInput(0);
        Assert.Equal((Rows, true, true), (beforeTap, keptOtherBlock, board.Session.TutorialManager.IsTutorialCompleted()));
        Assert.DoesNotContain('-', board.ToString());
    }

    [Fact]
    public void The_player_is_on_his_own_while_a_tutorial_waits_for_its_item()
    {
        using TestBoard board = TestBoard.From("bgrb\nrrgr", setUp: level => level.Tutorials = [Entry("ForceInteractionDynamicTutorial", $$"""
            "TargetChainIds": [{ "Value": {{TestBoard.TemplateOf('-').Chain.Guid}} }]
            """)]);
        board.Step(30);
        Assert.Equal((true, false), (board.Session.TutorialManager.IsPlayFree(), board.Session.TutorialManager.IsTutorialCompleted()));

        // The upper r drops into rrgr and makes rrrr. That leaves a '-' at (2, 0), the item the
        // tutorial waits for, so play is no longer free.
        board.Swipe((2, 1), (2, 0));
        board.Settle();
        board.Step(10);
        Assert.False(board.Session.TutorialManager.IsPlayFree());
        board.Tap((2, 0));
    }

    [Fact]
    public void A_pause_lasts_through_the_next_tutorial_that_pauses_and_a_timer_ends_whichever_runs()
    {
        const string Pausing = Skippable + """, "PauseGameLoop": true""";
        using TestBoard board = Start(("GoalTutorial", Pausing + """, "ExitAfter": 2"""), ("HighlightSlotsTutorial", Pausing));
        // Skips the first tutorial, whose timer runs on. The second pauses too, so the loop
        // mustn't resume in between.
        board.Tap((0, 0));
        board.Step(60);
        Assert.True(board.Session.FixedLoop.IsPaused);
        // Now 10 + 60 + 90 = 160 frames have passed since the first began, more than its timer.
        // That ends the second, which has no timer itself, even though the fixed loop stands
        // still.
        board.Step(90);
        Assert.Equal((true, false), (board.Session.TutorialManager.IsTutorialCompleted(), board.Session.FixedLoop.IsPaused));
    }

    [Fact]
    public void The_timer_of_a_level_that_was_left_ends_nothing_in_the_next()
    {
        using TestBoard board = Start(("GoalTutorial", """ "ExitAfter": 2"""));
        board.Step(60);
        board.Restart();
        // The old timer would run out in these frames, at 70 + 90 = 160 in all. The new one has
        // had only 90 and ends the tutorial in the 60 after.
        board.Step(90);
        Assert.True(board.Session.TutorialManager.HasActiveTutorial);
        board.Step(60);
        Assert.False(board.Session.TutorialManager.HasActiveTutorial);
    }

    /// <summary>
    /// Four hammers are given the first time and one is used: 0 + 4 - 1 = 3 and 5 + 4 - 1 = 8. With
    /// the gift already noted in Config, 10 - 1 = 9.
    /// </summary>
    [Theory]
    [InlineData(0, false, 3)]
    [InlineData(5, false, 8)]
    [InlineData(10, true, 9)]
    public void The_hammer_is_taught_on_one_cell_and_more_are_given(int owned, bool wasGivenBefore, int ownedAfterwards)
    {
        using TestBoard board = TestBoard.From(Rows, setUp: level =>
        {
            level.Tutorials = [Entry("HammerPowerUpTutorial", """ "Target": { "X": 0, "Y": 2 }""")];
            Tallbrook.Engine.Loop.EngineHost.Current.Assets.Get<PowerUpDefinition>("power_ups/hammer").SetOwnedCount(owned);
            if (wasGivenBefore)
                Config.Set("DidAddToPowerUp_HammerPowerUpTutorial", 1);
        });
        board.Step(60);
        board.Swipe((3, 0), (2, 0));
        Assert.True(TutorialPlay.Leads(board.Session, out Gesture? take));
        take!.Value.Make(1, board.Step);
        // Taking the tool a second time mustn't put it away, or the tap on its cell below would
        // clear nothing.
        take.Value.Make(1, board.Step);
        board.Step(20);
        board.Tap((1, 2));
        board.Step(120);
        Assert.Equal(Rows, board.ToString());

        board.Tap((0, 2));
        board.Settle();
        Assert.StartsWith(".byb", board.ToString(), StringComparison.Ordinal);
        Assert.Equal((ownedAfterwards, true), (board.Tools().GetPowerUpOwnedCount(0), board.Element(0).CountObject.ActiveSelf));
    }

    [Fact]
    public void No_other_tool_is_taken_while_one_is_taught()
    {
        using TestBoard board = TestBoard.From(Rows, setUp: static level => level.Tutorials = [Entry("HammerPowerUpTutorial", """ "Target": { "X": 0, "Y": 2 }""")]);
        board.Step(60);
        PowerUpManager tools = board.Session.GetSystem<PowerUpManager>()!;
        // Gives tool 1 a stock, so that it can't be refused for want of one.
        tools.SetPowerUpOwnedCount(1, 3);
        tools.OnClickPowerUp(1, default);
        Assert.Null(tools.ActivePowerUp);
        tools.OnClickPowerUp(0, default);
        Assert.Same(tools.Definitions[0], tools.ActivePowerUp);
        board.Step(20);
        board.Tap((0, 2));
        board.Settle();
    }

    [Fact]
    public void The_tutorials_of_all_levels_can_be_followed_and_left_in_the_middle()
    {
        using MachinePlayer player = new(draws: false);
        int taught = 0;
        foreach (int number in Enumerable.Range(1, player.LevelCount).Where(static number => ShippedLevels.Get(number).Tutorials is [_, ..]))
        {
            Pupil pupil = new();
            PlayedLevel level = player.Play(number, seed: 1, pupil, framesPerSecond: 30);
            Assert.True(level.Faults.Count == 0 && pupil.HasLearned, level.ToString());
            if (level.Gestures.Count == 0)
                continue;
            taught++;
            // Leaves at the second of the last gesture, which is why levels without gestures are
            // passed over above.
            level = player.Play(number, seed: 2, new Pupil(), framesPerSecond: 30, leaveAfterSeconds: level.Gestures[^1].Second);
            Assert.True(level.Faults.Count == 0, level.ToString());
        }

        // Keeps the test from passing if tutorials were no longer found or followed.
        Assert.True(taught >= 20);
    }

    /// <summary>
    /// Adds the outer braces, so settings are passed as bare JSON members that can be joined with
    /// commas.
    /// </summary>
    private static TutorialEntry Entry(string kind, string settings) => new(kind, $"{{{settings}}}", kind);

    /// <summary>
    /// Runs ten frames so that the first tutorial is active on return. The caller disposes of the
    /// board.
    /// </summary>
    private static TestBoard Start(params (string Kind, string Settings)[] tutorials)
    {
        TestBoard board = TestBoard.From(Rows, setUp: level => level.Tutorials = [.. tutorials.Select(t => Entry(t.Kind, t.Settings))]);
        board.Step(10);
        return board;
    }

    /// <summary>Makes no move of his own.</summary>
    private sealed class Pupil : IPlayStyle
    {
        public bool HasLearned { get; private set; }

        /// <summary>
        /// Also notes the answer for the test, and ends the level as soon as its tutorials are
        /// done.
        /// </summary>
        public bool Leaves(GameSession session, Random random) => HasLearned = session.TutorialManager.IsTutorialCompleted();

        public Gesture? Interrupt(GameSession session, Random random) => null;

        public Gesture? Choose(GameSession session, Random random) => null;
    }
}
