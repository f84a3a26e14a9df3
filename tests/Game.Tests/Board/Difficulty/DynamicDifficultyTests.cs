/*
 * Checks which difficulty config a level gets and how the difficulty of the moment is worked out
 * while it is played. Play starts a level under a given number, Restart starts a copy of it with
 * other flags, and NameOfConfig reads what the session's DynamicDifficultyManager has chosen.
 * Between starts, lost tries and past results pile up in Config and in variables, so the order of
 * quits, wins and restarts decides the outcome. The tests of the current difficulty change the
 * board, the moves or the config, and then have to call UpdateCurrentDifficulty to see the effect.
 */
using Tallbrook.Board.Difficulty;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Board.Difficulty;

public sealed class DynamicDifficultyTests
{
    /// <summary>From this level on the player's history has a say.</summary>
    private const int FirstLevelWithHistory = 11;

    /// <summary>
    /// Two tries still belong to the first entry, so its upper bound counts. Within the later entry
    /// the highest tier that is reached wins: 1 is below both and leaves the entry's own config, 3
    /// reaches the tier at 2, and 9 reaches the one at 4. No entry covers 0 tries, so there the
    /// config stays null.
    /// </summary>
    [Theory]
    [InlineData(0, 0, null)]
    [InlineData(2, -1, "first")]
    [InlineData(5, 1, "later")]
    [InlineData(5, 3, "armed")]
    [InlineData(5, 9, "heavily armed")]
    public void Tries_and_what_the_player_brings_choose_the_difficulty(int tryCount, int tier, string? expected)
    {
        DifficultyConfigGroup group = new()
        {
            DifficultyConfigs =
            [
                new DifficultyConfigEntry(1, 2, Named("first"), null),
                new DifficultyConfigEntry(2, 99, Named("later"), [new(2, Named("armed")), new(4, Named("heavily armed"))]),
            ],
        };
        Assert.Equal(expected is not null, group.TryGetConfig(tryCount, tier, out DifficultyConfig? config));
        Assert.Equal(expected, config?.Name);
    }

    [Fact]
    public void Lost_tries_make_a_level_easier_until_it_is_won()
    {
        using TestBoard board = Play(1);
        Assert.Equal("fair", NameOfConfig(board));
        // A try counts as lost once the level is quit, and the restart then chooses the config
        // anew. Three rounds bring try_count to 3. Level 1 lies below FirstLevelWithHistory, so
        // the easier config comes from the tries alone.
        for (int i = 0; i < 3; i++)
        {
            board.Session.NotifyQuit();
            EventManager.Global.SendEvent(new AddMovesPopUpClosedEvent());
            Restart(board);
        }

        Assert.Equal((3, "kind"), (Config.Get<int>("try_count"), NameOfConfig(board)));
        // The win takes the count back to 0, but the config follows with the next start.
        board.Session.EventManager.SendEvent(new LevelSuccessEvent(1));
        Restart(board);
        Assert.Equal((0, "fair"), (Config.Get<int>("try_count"), NameOfConfig(board)));
    }

    /// <summary>
    /// After the same losses, one level number decides between "fair" and "kind". From there on, a
    /// flag can still hold on to the level's own config or leave the level without one.
    /// </summary>
    [Theory]
    [InlineData(FirstLevelWithHistory - 1, LevelFlags.None, "fair")]
    [InlineData(FirstLevelWithHistory, LevelFlags.None, "kind")]
    [InlineData(FirstLevelWithHistory, LevelFlags.ForceUseLevelDiffConfig, "fair")]
    [InlineData(FirstLevelWithHistory, LevelFlags.NoDiffConfig, null)]
    public void Players_who_keep_losing_get_easier_levels_where_their_history_counts(int level, LevelFlags flags, string? expected)
    {
        using TestBoard board = Play(level);
        for (int i = 0; i < 4; i++)
        {
            board.Session.NotifyQuit();
            Restart(board);
        }

        // With the tries at 0 they can't make the level easier, so a "kind" config has to come
        // from the history.
        Variable.Get<IntVariable>("Int_LevelTryCount").Value = 0;
        Restart(board, flags);
        Assert.Equal(expected, NameOfConfig(board));
    }

    [Fact]
    public void Further_tries_keep_the_difficulty_of_the_first()
    {
        using TestBoard board = Play(FirstLevelWithHistory);
        // The group is put in place after the first start, so "strict" can only come from this
        // stored name, which the second try takes over instead of choosing again.
        Config.Set("last_diff_fsm_config_group", "Hard");
        board.Session.NotifyQuit();
        Restart(board);
        Assert.Equal("strict", NameOfConfig(board));
    }

    [Fact]
    public void The_difficulty_of_the_moment_compares_what_is_to_be_done_with_the_moves_left()
    {
        using TestBoard board = Play(1);
        DynamicDifficultyManager manager = board.Session.DynamicDifficultyManager;
        Assert.Equal(1.1f, manager.CurrentDifficulty, 0.001f);

        // Half of the ten hits, and half of the moves.
        board.Clear('r');
        board.Session.MoveCounter.UseMove();
        manager.UpdateCurrentDifficulty();
        Assert.Equal(1.2f, manager.CurrentDifficulty, 0.001f);

        // No moves left gives a very high but finite difficulty, not a division by zero.
        board.Session.MoveCounter.MovesLeft = 0;
        manager.UpdateCurrentDifficulty();
        Assert.Equal(600f, manager.CurrentDifficulty, 0.1f);
    }

    [Fact]
    public void Special_pieces_on_the_board_count_as_hits_done()
    {
        using TestBoard board = Play(1, "*gb\nrrg\nbrr\nr-g");
        DynamicDifficultyManager manager = board.Session.DynamicDifficultyManager;
        // At 0 the value is 0.7, and at 0.5 it falls to 0.5, so the four red hits within reach are
        // worth 0.2 here.
        manager.CurrentDifficultyConfig!.MaxComboScoreMultiplier = 0f;
        manager.UpdateCurrentDifficulty();
        Assert.Equal(0.7f, manager.CurrentDifficulty, 0.001f);

        // The bomb would hit four red ones.
        manager.CurrentDifficultyConfig.MaxComboScoreMultiplier = 0.5f;
        manager.UpdateCurrentDifficulty();
        Assert.Equal(0.5f, manager.CurrentDifficulty, 0.001f);
    }

    [Fact]
    public void Two_pieces_side_by_side_count_for_what_they_do_together()
    {
        using TestBoard board = Play(1, "**gb\nbgbg\ngbgb\nrgrg\nbgbr");
        DynamicDifficultyManager manager = board.Session.DynamicDifficultyManager;
        // With this at 0, what the bombs do together is left to lower the value, and the wider
        // tolerance below makes room for the small loss.
        manager.CurrentDifficultyConfig!.TntMultiplier = 0f;
        manager.CurrentDifficultyConfig.MaxComboScoreMultiplier = 1f;
        manager.UpdateCurrentDifficulty();
        // One bomb alone reaches none of the three red ones. That the bombs hit each other counts a little less than nothing.
        Assert.Equal(0.8f, manager.CurrentDifficulty, 0.01f);
    }

    /// <summary>A level of medium difficulty with two moves that takes ten hits.</summary>
    private static TestBoard Play(int number, string rows = "rgb\nrrg\nbrr\ngbg") => TestBoard.From(rows, setUp: level =>
    {
        Variable.Get<IntVariable>("Int_CurrentLevel").Value = number;
        level.DifficultyConfig = new DifficultyConfigId("Medium");
        level.Moves = 2;
        level.Properties!.Data!.Add(new StringKeyValuePair("obstacle_hit_count", "10"));
    });

    private static void Restart(TestBoard board, LevelFlags flags = LevelFlags.None)
    {
        // The new properties replace the old ones, so obstacle_hit_count is gone after a restart
        // and only the flags remain, written as a number: None becomes "0".
        LevelV2 level = board.Session.Level.CopyForPlay();
        level.Properties = new LevelPropertyCollection { Data = [new StringKeyValuePair("flags", $"{(int)flags}")] };
        board.Runner.StartLevel(level, GameSessionTriggerType.PlayTest);
    }

    private static string? NameOfConfig(TestBoard board) => board.Session.DynamicDifficultyManager.CurrentDifficultyConfig?.Name;

    private static DifficultyConfig Named(string name) => new() { Name = name };
}
