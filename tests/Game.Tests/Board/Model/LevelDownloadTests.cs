/*
 * Follows levels from a simulated cloud onto the device and into play, and checks that unusable
 * ones are turned away. Upload puts compressed JSON into the cloud folder, the remote config names
 * the manifest to play, and RemoteLevelFetcher brings manifests and bundles in. Content can also
 * be written straight to the device cache, where RuntimeLevelDatabase has to reject it when
 * reading. In those cases the game's own level must come back, with one error for each fault. Time
 * moves on through the Pass and Await calls of CloudGame.
 */
using System.Text;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Model.Providers;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.Social;
using Tallbrook.Platform;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class LevelDownloadTests : IDisposable
{
    private readonly CloudGame m_game = new();

    private static RuntimeLevelDatabase Database => RuntimeLevelDatabase.Instance;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_sequence_in_the_cloud_is_downloaded_once_and_again_when_its_copy_has_gone()
    {
        // Going through text gives a separate object, so the new id doesn't touch the level held
        // by the database.
        LevelV2 level = LevelV2.Parse(Database.GetNextLevel()!.ToString());
        level.IdHistory = ["FRESH"];
        Upload(LevelDatabaseUtility.GetRelativeLevelBundlePath("B1"), new LevelBundle { Levels = [level] });
        Upload(LevelDatabaseUtility.GetRelativeManifestPath("NEW"), new Manifest { Id = "NEW", Entries = [new ManifestEntry("FRESH", level.Version, "B1")] });
        // Makes NEW the active manifest; it leads to level FRESH, which is found in bundle B1.
        File.WriteAllText(Path.Combine(m_game.Cloud.Folder, "remote_config.json"), """{ "active_level_manifest": "NEW" }""");
        m_game.PassUntil(() => Database.LevelExists("FRESH"));
        Assert.Equal("FRESH", Database.GetNextLevel()!.Id);
        m_game.Pass(1);

        // The manifest is still on disk after the restart, so nothing is fetched until the file is
        // deleted below.
        Assert.Equal(0, DownloadsOfNextRun());
        File.Delete(DiskLevelProvider.GetManifestPath("NEW"));
        Assert.Equal(1, DownloadsOfNextRun());

        // Counts the downloads of NEW after a restart. The call list is cleared once the restart
        // is done, and the explicit request at the end is awaited so that a download it causes is
        // counted too.
        int DownloadsOfNextRun()
        {
            m_game.Restart();
            m_game.Calls.Clear();
            m_game.PassUntil(() => Database.ManifestExists("NEW"));
            m_game.Await(RemoteLevelFetcher.Instance.DownloadManifestAsync("NEW"));
            return m_game.Calls.Count(call => call.Name == "download" && call.Arguments!.Contains("NEW"));
        }
    }

    /// <summary>
    /// Three different limits: two empty levels fail one by one but are reported together, 1001
    /// exceeds the number allowed, and 3,000,000 make about 9 MB of JSON, for which the download
    /// yields no bytes.
    /// </summary>
    [Theory]
    [InlineData(2, "2 levels of the bundle B1 can't be played. none: A board has up to 15 rows and columns.")]
    [InlineData(1001, "A bundle has at most 1000 levels.")]
    [InlineData(3_000_000, "Failed to download level bundle B1: bundle bytes are null")]
    public void A_bundle_that_cannot_be_used_is_one_line_in_the_log(int count, string cause)
    {
        Upload(LevelDatabaseUtility.GetRelativeLevelBundlePath("B1"), $$"""{"Levels":[{{string.Join(',', Enumerable.Repeat("{}", count))}}]}""");
        m_game.Await(RemoteLevelFetcher.Instance.DownloadLevelAsync(new ManifestEntry("FRESH", 1, "B1")));
        m_game.Pass(0.1);
        // The cause is looked for in the exception, not in the message of the log entry.
        Assert.Contains(cause, $"{Assert.Single(m_game.TakeErrors()).Exception}");
    }

    [Fact]
    public void Cached_levels_that_cannot_be_played_give_way_to_those_of_the_game()
    {
        LevelV2 own = Database.GetNextLevel()!;
        // Each action spoils a fresh copy in one respect, so a check that is dropped shows up as
        // the one case that fails.
        Action<LevelV2>[] faults =
        [
            level => level.Shape = [],
            level => level.Width = -1,
            level => level.Width = 100_000,
            level => level.Items = [new LevelItemEntry(0, true, 9999, default)],
            level => level.Items = [new LevelItemEntry(12345, false, 0, default)],
            static level =>
            {
                // The items on slot 0 are removed as well, which leaves the undefined shape value
                // as the fault to be found.
                level.Shape![0] = (LevelShapeEntry)7;
                level.Items!.RemoveAll(static item => item.Slot == 0);
            },
            static level =>
            {
                // The override defines item 8 with a width of 0, and the next line puts that item
                // on the board so that the level really uses it.
                level.ItemOverrides = [$$"""{"SourceChainId":{{level.Goals![0].ChainId.Value}},"ChainId":7,"LevelOverrides":[{"Level":1,"Guid":8,"Width":0,"Height":1}]}"""];
                level.Items![0] = new LevelItemEntry(8, false, level.Items[0].Slot, Layer.Default);
            },
            static level => MakeBoard(level, 1),
            static level => MakeBoard(level, 15),
            static level => level.TileGroups![0].Items = [level.TileGroups[0].Items[0]],
            static level => level.TileGroups![0].Items[0].Weight = 0f,
            static level => level.TileGroups![0].Items[0].Weight = 1e38f,
            static level => level.Goals = [level.Goals![0] with { Count = -1 }],
            static level => level.Goals = [level.Goals![0] with { Count = 2_000_000_000 }],
            static level => level.Spawns = [.. Enumerable.Repeat(new SpawnEntry([new SpawnQueueItem(new Tile(false, -1), 1)]), level.SlotCount)],
            static level => level.Rewards = [new LevelRewardV2(LevelRewardType.Gold, -100_000)],
            static level => level.Rewards = [new LevelRewardV2(LevelRewardType.Star, int.MaxValue)],
            static level => level.Rewards = [new LevelRewardV2((LevelRewardType)99, 1)],
            static level => level.Tutorials = [new TutorialEntry("HammerPowerUpTutorial", """{ "Target": { "X": 40, "Y": 2 } }""", "lost")],
            static level => level.ItemOverrides = ["no JSON"],
            static level => level.SystemOverrides = [new OverridableSystemFieldData { SystemType = "GravityManager", FieldName = "Speed", Value = "fast" }],
        ];
        foreach (Action<LevelV2> spoil in faults)
        {
            LevelV2 copy = LevelV2.Parse(own.ToString());
            // Puts the copy ahead of the game's level, so that getting own back is due to the
            // fault and not to the version.
            copy.Version = 99;
            spoil(copy);
            Write(DiskLevelProvider.GetLevelPath(own.Id), Encoding.UTF8.GetBytes(copy.ToString()));
            Assert.Same(own, Database.GetNextLevel());
            Assert.Single(m_game.TakeErrors());
        }
    }

    [Fact]
    public void The_games_own_levels_would_pass_as_downloads()
    {
        // There is no assertion, as Checked throws for a level that fails. A level that can't be
        // found is replaced by an empty one, which fails too.
        foreach (ManifestEntry entry in Database.GetManifests().SelectMany(manifest => manifest.Entries))
            ImportCheck.Checked(Database.TryGetLevel(entry.LevelId, out LevelV2? level) ? level : new LevelV2(), entry.LevelId);
    }

    [Fact]
    public void There_is_a_level_without_an_active_manifest_and_with_one_whose_levels_never_came()
    {
        LevelV2 own = Database.GetNextLevel()!;
        Config.Delete("active_level_manifest");
        // Has the id of the game's manifest and the latest possible timestamp, so it takes over,
        // but its one level exists nowhere. The count is then 1, and the game's level is still
        // played.
        Manifest newer = new() { Id = own.OwnerManifest, ModifiedTimestamp = long.MaxValue, Entries = [new ManifestEntry("UNKNOWN", 1, "B")] };
        Write(DiskLevelProvider.GetManifestPath(newer.Id!), Encoding.UTF8.GetBytes(newer.ToString()));
        Assert.Equal(1, Database.GetLevelCount(null));
        Assert.Same(own, Database.GetNextLevel());
        Assert.Throws<ArgumentException>(() => FirebaseStorageWrapper.GetLocalPath("a/../../saves/default.json"));
    }

    /// <summary>A square of random colours, filled from above.</summary>
    private static void MakeBoard(LevelV2 level, int side)
    {
        // The size comes first because SlotCount, used for the lists below, follows from it. Tile
        // group 0 must exist already, as the items and spawns refer to it.
        level.Width = level.Height = side;
        level.Shape = [.. Enumerable.Repeat(LevelShapeEntry.Enabled, level.SlotCount)];
        level.Items = [.. Enumerable.Range(0, level.SlotCount).Select(slot => new LevelItemEntry(0, true, slot, Layer.Default))];
        level.Spawns = [.. Enumerable.Repeat(new SpawnEntry([new SpawnQueueItem(new Tile(true, 0), -1)]), level.SlotCount)];
    }

    private static void Write(string path, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }

    /// <summary>
    /// Levels, bundles and manifests give their JSON through ToString, and a string passes through
    /// unchanged, which lets a test upload hand-written content.
    /// </summary>
    private void Upload(string path, object content) =>
        Write(Path.Combine(m_game.Cloud.Folder, "storage", "v1", path), CompressionUtility.Compress(Encoding.UTF8.GetBytes(content.ToString()!)));
}
