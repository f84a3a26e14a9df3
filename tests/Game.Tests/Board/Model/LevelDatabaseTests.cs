/*
 * Plays through RuntimeLevelDatabase with the game's real levels and checks how it chooses between
 * them and copies on the device. The variable Int_CurrentLevel says which level comes next, and
 * the active manifest gives the sequence. Levels and manifests written to the paths of
 * DiskLevelProvider compete by version with those of the game, and unreadable ones are logged and
 * passed over. Since the databases are reached through static instances, each test boots a host of
 * its own and disposes of it.
 */
using System.Text.Json.Nodes;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Model.Providers;
using Tallbrook.Board.View;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Board.Model;

/// <summary>With the levels of the game and whatever a test puts on the device.</summary>
public sealed class LevelDatabaseTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public LevelDatabaseTests()
    {
        BoardPools.Register(m_host.Host.Assets);
        FrameworkBoot.Run(m_host.Host, typeof(RuntimeLevelDatabase).Assembly, static () => { });
    }

    private static RuntimeLevelDatabase Database => RuntimeLevelDatabase.Instance;

    /// <summary>
    /// Counts from 1, so the number of levels is itself the last valid value.
    /// </summary>
    private static IntVariable CurrentLevel => Variable.Get<IntVariable>("Int_CurrentLevel");

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void The_levels_of_the_game_follow_each_other_and_end()
    {
        ItemDatabase items = m_host.Host.Assets.Get<ItemDatabase>("items/board");
        int count = Database.GetLevelCount(null);
        Assert.True(count >= 30);
        for (int i = 1; i <= count; i++)
        {
            CurrentLevel.Value = i;
            LevelV2 level = Database.GetNextLevel()!;
            Assert.True(Database.NextLevelExists());
            Assert.Equal(Database.ActiveManifest, Database.GetOwnerManifest(level));
            // The goals that the game works out are those that the level asks for.
            Assert.Equal(level.Goals!.Where(goal => goal.Count > 0).Reverse(), LevelGoalsHelper.CalculateGoals(level, items));
        }

        // One past the last level. Asking twice, for existence and for the level, leaves a single
        // error in the log.
        CurrentLevel.Value = count + 1;
        Assert.False(Database.NextLevelExists());
        Assert.Null(Database.GetNextLevel());
        Assert.Contains("No known manifest has the level", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void The_newest_copy_of_a_level_is_played()
    {
        LevelV2 level = Database.GetNextLevel()!;
        LevelV2 copy = LevelV2.Parse(level.ToString());
        // The copy has the same version as the level of the game, and a tie goes to the game's own
        // object.
        DiskLevelProvider.Instance.SaveLevel(copy);
        Assert.Same(level, Database.GetNextLevel());
        Assert.True(Database.IsRemoteLevel(level));

        // One version higher is enough for the copy on disk to win, and the same level object then
        // no longer counts as remote.
        copy.Version++;
        copy.Name = "Newer";
        DiskLevelProvider.Instance.SaveLevel(copy);
        Assert.Equal("Newer", Database.GetNextLevel()!.Name);
        Assert.False(Database.IsRemoteLevel(level));
    }

    [Fact]
    public void A_level_won_twice_pays_the_same_twice()
    {
        GameModeAsset mode = new() { SystemCollection = new SystemCollectionSO() };
        // Filled by field name from JSON, as the item database is a member of the asset that the
        // initialiser above doesn't set.
        EngineHost.Current.Data.Fill(mode, """{ "m_itemDatabase": "items/board" }""", "test");
        for (int play = 0; play < 2; play++)
        {
            GameSession session = new(new SessionConfigAsset(), mode, Database.GetNextLevel()!, GameSessionTriggerType.Start);
            // Changes the session's level in place. If the rewards list were shared with the
            // database, the second round would find two tickets instead of one.
            session.Level.Rewards!.Add(new LevelRewardV2(LevelRewardType.Ticket, 1));
            Assert.Single(session.Level.Rewards, reward => reward.Type == LevelRewardType.Ticket);
            session.Dispose(isQuitting: false);
        }
    }

    [Fact]
    public void A_bad_id_touches_no_file()
    {
        // The id of a level comes from its IdHistory and ends up in a file path, so an id with
        // path parts must lead to an error and no file.
        DiskLevelProvider.Instance.SaveLevel(new LevelV2 { IdHistory = ["../../../escaped"] });

        Assert.False(Database.TryGetLevel("..", out _));
        Assert.False(File.Exists(DiskLevelProvider.GetLevelPath("../../../escaped")));
        Assert.Contains(m_host.TakeErrors(), error => error.Message == "\"../../../escaped\" is no id of a level or manifest");
    }

    [Theory]
    [InlineData("Shape", "[]")]
    [InlineData("Width", "-1")]
    [InlineData("Width", "100000")]
    public void A_newer_level_that_cannot_be_played_gives_way_to_that_of_the_game(string member, string value)
    {
        LevelV2 level = Database.GetNextLevel()!;
        // The version is raised along with the fault. Otherwise the copy would lose by its
        // version, and the test would pass without the fault being noticed.
        JsonNode spoilt = JsonNode.Parse(level.ToString())!;
        (spoilt["Version"], spoilt[member]) = (level.Version + 1, JsonNode.Parse(value));
        string path = DiskLevelProvider.GetLevelPath(level.Id);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Written directly, without SaveLevel, so that the fault is met on reading.
        File.WriteAllText(path, spoilt.ToJsonString());

        Assert.Same(level, Database.GetNextLevel());
        Assert.Contains($"Failed to read level at path {path}", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void A_save_that_names_no_manifest_plays_that_of_the_game()
    {
        // Delete returns true when the key was there, which shows that the boot had set a manifest
        // before it is taken away.
        Assert.True(Config.Delete("active_level_manifest"));
        Assert.NotNull(Database.GetNextLevel());
    }

    [Fact]
    public void A_spoilt_manifest_gives_way_to_that_of_the_game()
    {
        string id = Database.ActiveManifest!.Id!;
        string path = DiskLevelProvider.GetManifestPath(id);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // There is a level id but no version or bundle id to go with it, so parsing fails and the
        // manifest of the game is used.
        File.WriteAllText(path, """{ "LevelIds": ["A"] }""");

        Assert.Equal("Riverside", Database.GetActiveManifestName());
        Assert.Contains($"Failed to read manifest at path {path}", Assert.Single(m_host.TakeErrors()).Message);
    }
}
