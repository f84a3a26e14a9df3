/*
 * Bakes a small content tree and checks what comes out for one level text file: the baked level
 * and manifest where it is playable, the reported fault where it isn't. The constructor lays down
 * chains, item templates and the sequence "town", which lists the level "mill"; a test then has to
 * add levels/town/mill.txt before it calls Bake. The ids, levels and sizes in the assertions come
 * from that item data. Cells are numbered row by row from the bottom left, so slot = y * width +
 * x, and an "x,y" in an error message counts from 0 in the same way.
 */
using System.Text;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Tests;

public sealed class LevelTests : IDisposable
{
    private const string Head = "id AAAAAAA1\nversion 3\nname Old mill\ndifficulty Hard\nmoves 20\ncolors red blue green\n";
    /// <summary>
    /// A playable 4 x 4 board with a rocket (-) at 2,3, a pipe (~) below it and a hole (#) beside
    /// the pipe. Refusal cases that use it have their mistake in the lines before, so the map must
    /// not add a fault of its own.
    /// </summary>
    private const string Map = """
        map
          . . - .
          . # ~ .
          . . . .
          . . . .
        """;

    private readonly ContentFolder m_content = new();

    public LevelTests()
    {
        m_content.Add("data/items/chains.json", """
            {
              "red": { "$type": "ItemChain", "Guid": 11 }, "blue": { "$type": "ItemChain", "Guid": 12 },
              "green": { "$type": "ItemChain", "Guid": 13 }, "rocket": { "$type": "ItemChain", "Guid": 14 },
              "jelly": { "$type": "ItemChain", "Guid": 81 }, "case": { "$type": "ItemChain", "Guid": 82 }, "cactus": { "$type": "ItemChain", "Guid": 83 },
              "crate": { "$type": "ItemChain", "Guid": 15 }, "bird": { "$type": "ItemChain", "Guid": 16 }
            }
            """);
        // Crate_1 and crate_2 share chain 15 and differ in level, so "goal 1 crate_1" is met by a
        // crate_2 on the map. The box lies on the layer Default although its component belongs on
        // Foreground; one refusal case depends on that.
        m_content.Add("data/items/all.json", """
            {
              "red": { "$type": "ItemTemplate", "Guid": 1, "Chain": "items/chains/red", "m_layer": "Default", "m_flags": "LinkItem" },
              "blue": { "$type": "ItemTemplate", "Guid": 2, "Chain": "items/chains/blue", "m_layer": "Default", "m_flags": "LinkItem" },
              "green": { "$type": "ItemTemplate", "Guid": 3, "Chain": "items/chains/green", "m_layer": "Default", "m_flags": "LinkItem" },
              "rocket": { "$type": "ItemTemplate", "Guid": 4, "Chain": "items/chains/rocket", "m_layer": "Default", "m_flags": "Booster" },
              "crate_1": { "$type": "ItemTemplate", "Guid": 5, "Chain": "items/chains/crate", "m_layer": "Default", "m_flags": "Obstacle, PotentialGoal" },
              "crate_2": { "$type": "ItemTemplate", "Guid": 6, "Chain": "items/chains/crate", "m_layer": "Default", "Level": 2, "m_flags": "Obstacle, PotentialGoal" },
              "jelly": { "$type": "ItemTemplate", "Guid": 71, "Chain": "items/chains/jelly", "m_layer": "Background", "m_flags": "Jelly, DontInitializeGraphics", "Components": [{ "$type": "Jelly" }] },
              "map": {
                "$type": "ItemTemplate", "Guid": 74, "Chain": "items/chains/case", "m_layer": "Overlay",
                "m_flags": "Obstacle, DisableLink, DisableMove, DisableSelfFall, DontInitializeGraphics, DisableReceiveBombDamage, DisableReceiveLinkDamage",
                "Components": [{ "$type": "CollectItemToUnlockComponent" }, { "$type": "SingleGoalPerChain" }]
              },
              "cloud": {
                "$type": "ItemTemplate", "Guid": 75, "Chain": "items/chains/case", "m_layer": "Foreground", "m_flags": "Obstacle, DisableLink, DisableMove, DisableSelfFall",
                "Components": [{ "$type": "RevealObstacle" }]
              },
              "case": {
                "$type": "ItemTemplate", "Guid": 72, "Chain": "items/chains/case", "m_layer": "Foreground", "m_flags": "Obstacle, DisableLink, DisableMove, DisableSelfFall",
                "Components": [{ "$type": "ConveyorObstacle" }]
              },
              "cactus": {
                "$type": "ItemTemplate", "Guid": 73, "Chain": "items/chains/cactus", "m_layer": "Default",
                "m_flags": "Obstacle, DisableLink, DisableMove, DisableSelfFall, DontInitializeGraphics",
                "Components": [{ "$type": "Cactus", "Direction": "Left" }, { "$type": "SingleGoalPerChain" }, { "$type": "MultiLevelProppellerPriority" }]
              },
              "bird": {
                "$type": "ItemTemplate", "Guid": 7, "Chain": "items/chains/bird", "m_layer": "Default", "m_flags": "PotentialGoal, DisableBombDamageDestroy", "ScoreMultiplier": 0.5,
                "Components": [{ "$type": "ReachBottomDestroy" }]
              },
              "wagon": { "$type": "ItemTemplate", "Guid": 8, "Chain": "items/chains/crate", "m_flags": "DisableLink", "m_layer": "Default", "m_width": 2, "m_height": 2 },
              "puddle": { "$type": "ItemTemplate", "Guid": 10, "Chain": "items/chains/rocket", "m_layer": "Background" },
              "box": { "$type": "ItemTemplate", "Guid": 20, "Chain": "items/chains/crate", "m_layer": "Default", "Components": [{ "$type": "CardBoardObstacle" }] },
              "web": { "$type": "ItemTemplate", "Guid": 9, "Chain": "items/chains/crate", "m_flags": "DisableLink", "m_layer": "Foreground" }
            }
            """);
        // The flag and symbols given here hold for the level too: mill's maps use v or w without
        // declaring them. A level's own line wins over these, as in the case that sets c to
        // crate_1 and gets a message about crate_1. Upper and lower case differ: v is the bird, V
        // the wagon.
        m_content.Add("levels/town.txt", "id TOWN\nname Town\nmodified 2026-01-31\nflag DisableCrossFall\nsymbol - rocket\nsymbol r red\nsymbol c crate_2\nsymbol v bird\nsymbol V wagon\nsymbol w web\nlevel mill\n");
    }

    public void Dispose() => m_content.Dispose();

    [Fact]
    public void A_map_becomes_a_level_of_its_sequence()
    {
        m_content.Add("levels/town/mill.txt", $"{Head}goal 12 blue\nflag DisableHints\n{Map}");
        m_content.Bake();

        Manifest manifest = Manifest.Parse(Read("manifests/TOWN.json"));
        Assert.Equal([new ManifestEntry("AAAAAAA1", 3, "")], manifest.Entries);
        LevelV2 level = LevelV2.Parse(Read("levels/AAAAAAA1.json"));
        Assert.Equal((4, 4, 20, "TOWN"), (level.Width, level.Height, level.Moves, level.OwnerManifest));
        // The level's flags are those of the sequence and its own combined: DisableCrossFall comes
        // from town.txt, DisableHints from mill.txt.
        Assert.Equal((LevelFlags.DisableCrossFall | LevelFlags.DisableHints, LevelDifficulty.Hard), (level.Flags, level.Difficulty));
        // One 12 is the id of blue's chain, the other the count from the goal line.
        Assert.Equal([new LevelGoalV2(12, 12, GoalFlags.Animated)], level.Goals);
        // The bottom row comes first.
        Assert.Equal([1, 1, 1, 1, 1, 1, 1, 1, 1, 0, 2, 1, 1, 1, 1, 1], level.Shape!.Select(cell => (int)cell));
        // The rocket stands at x 2, y 3, so its slot is 3 * 4 + 2 = 14.
        Assert.Equal(14, Assert.Single(level.Items!, item => !item.IsGroup).Slot);
        // Without a spawn or source line just the top row, slots 12 to 15, has queues; the cells
        // under the hole and the pipe have none.
        Assert.Equal([12, 13, 14, 15], Enumerable.Range(0, 16).Where(slot => level.Spawns![slot].Queue is not null));
    }

    [Fact]
    public void Hits_and_stars_follow_from_goals_and_obstacles()
    {
        // The board is 5 x 4. The crate_2 takes 2 hits. The left bird falls from y 3 to y 2, where
        // the hole at 2,1 stops it, which is 1 row; the right one falls to y 0, which is 3 rows.
        m_content.Add("levels/town/mill.txt", $"{Head}goal 12 blue\ngoal 1 crate_1\nmap\n . . v . v\n . . . . .\n c . # . .\n . . . . .");
        m_content.Bake();

        LevelV2 level = LevelV2.Parse(Read("levels/AAAAAAA1.json"));
        // The blue ones, the crate's levels, and how far the birds fall.
        Assert.Equal(12 + 2 + 1 + 3, level.ObstacleHitCount);
        Assert.Equal([3000f, 4650f, 6300f], Enumerable.Range(0, 3).Select(star => MathF.Round(level.Properties!.GetValue($"star_{star}", 0f))));
    }

    [Fact]
    public void Large_items_take_several_cells_and_covers_lie_on_colours()
    {
        // The eight V make two wagons of 2 x 2, each stored once, at its lower left cell: x 0 and
        // x 2 at y 1 on a board 5 wide give slots 5 and 7. The web at x 4, y 3 is slot 19.
        m_content.Add("levels/town/mill.txt", $"{Head}goal 12 blue\nmap\n . . . . w\n V V V V .\n V V V V .\n . . . . .");
        m_content.Bake();

        LevelV2 level = LevelV2.Parse(Read("levels/AAAAAAA1.json"));
        Assert.Equal([(5, Layer.Default), (7, Layer.Default), (19, Layer.Foreground)], level.Items!.Where(item => !item.IsGroup).Select(item => (item.Slot, item.Layer)));
        // The web only covers its cell, so a group item has to lie under it in the same slot.
        Assert.Contains(level.Items!, item => item.IsGroup && item.Slot == 19);
    }

    [Fact]
    public void Items_share_cells_and_fall_from_queues()
    {
        // The second map is laid over the first cell by cell, which puts puddles under three cells
        // of the bottom row; "r:w" stacks two items within one map. "_" adds no item, so slot 2
        // holds just its puddle.
        m_content.Add(
            "levels/town/mill.txt",
            $"{Head}symbol u puddle\ngoal all bird\nnogoal crate_1\nmix lucky 9 . 1 rocket\nspawn 1,2 3 . 2 bird * lucky\nsource 4 3\n"
            + "map\n . . . .\n . . . #\n v . . .\n c r:w _ -\nmap\n . . . .\n . . . #\n . . . .\n u u u .");
        m_content.Bake();

        LevelV2 level = LevelV2.Parse(Read("levels/AAAAAAA1.json"));
        // Items are ordered by slot and within a slot from background to foreground, as in slot 1:
        // puddle 10, red 1, web 9.
        Assert.Equal([(0, 10), (0, 6), (1, 10), (1, 1), (1, 9), (2, 10), (3, 4)], level.Items!.Where(item => item.Slot < 4).Select(item => (item.Slot, item.Id)));
        // "all" counts five birds: one on the map and two from each of the two spawn columns. The
        // nogoal line leaves chain 15 in the list with a count of 0.
        Assert.Equal([(16, 5), (15, 0)], level.Goals!.Select(goal => ((int)goal.ChainId, goal.Count)));
        // "3 ." becomes three tiles of group 0, "2 bird" two of item 7, and "* lucky" a count of
        // -1 for group 1, which is the mix.
        Assert.Equal([new(new Tile(true, 0), 3), new(new Tile(false, 7), 2), new SpawnQueueItem(new Tile(true, 1), -1)], level.Spawns![13].Queue!);
        // The weight 9 of "." is shared among the three colours, 9 / 3 = 3 each, beside 1 for the
        // rocket.
        Assert.Equal([3f, 3f, 3f, 1f], level.TileGroups![1].Items.Select(item => item.Weight));
        // The source line counts from 1, columns from the left and rows from the top: column 4,
        // row 3 is x 3, y 1, so slot 1 * 4 + 3 = 7, which lies below the hole.
        Assert.NotNull(level.Spawns[7].Queue);
    }

    [Theory]
    [InlineData("goal 3 red", "map\n . . . .\n . r:c . .", 10, "There is no room for \"crate_2\" at 1,0.")]
    [InlineData("goal 3 red\nspawn 9 1 bird", Map, 8, "Nothing falls into column 9.")]
    [InlineData("goal 3 red\nspawn all 1 box", Map, 8, "\"box\" only works if it stands on the board from the start.")]
    [InlineData("goal 3 red\nsymbol B box", "map\n . . . .\n . B . .", 11, "\"box\" belongs on the layer Foreground.")]
    [InlineData("goal 3 red\nsymbol j jelly", "map\n . . . .\n . j . .", 11, "A level with jelly needs its goal.")]
    [InlineData("goal 1 jelly\nsymbol j jelly\nsymbol c crate_1", "map\n . . . .\n j . c .", 12, "Jelly can't spread under \"crate_1\".")]
    [InlineData("goal 3 red\nsymbol S case", "map\n . . . .\n S . S S", 11, "The cells of \"case\" make no single belt without branches.")]
    [InlineData("goal 3 red\nsymbol C cactus", "map\n C . . .\n C . . .", 11, "The cells of \"cactus\" make no row of two or more.")]
    [InlineData("goal 3 red\nsymbol M map", "map\n . . . .\n M M . .", 11, "The maps have 2 cells, but only 0 bottles can be broken.")]
    [InlineData("goal 3 red\nsymbol M map", "map\n . . . .\n M . M .", 11, "The pieces of \"map\" make no full rectangle of up to 5 cells each way.")]
    [InlineData("goal 3 red\nspawn all 1 cloud", Map, 8, "\"cloud\" only works if it stands on the board from the start.")]
    [InlineData("goal all bird", "map\n . . . .\n v . . .\n # # . .", 10, "\"bird\" is collected when it lands, so it can't begin at the bottom.")]
    [InlineData("goal 3 red\ntutorial goals Goal", Map, 8, "Without TapToSkip or ExitAfter it never ends.")]
    [InlineData("goal 3 red\ntutorial swap Match\nwith PauseGameLoop true", Map, 8, "It waits for a board that it has paused.")]
    [InlineData("goal 3 red\ntutorial hammer HammerPowerUp", Map, 8, "The power-up is locked in this level, or has no target.")]
    [InlineData("goal 3 red\ntutorial hammer HammerPowerUp\nwith Target 9,0", Map, 8, "The board has no cell 9,0.")]
    [InlineData("goal 3 pink", Map, 7, "There is no item \"pink\".")]
    [InlineData("goal 3 rocket", Map, 7, "The level hasn't 3 of \"rocket\".")]
    [InlineData("goal none red", Map, 7, "\"none\" is no number above 0.")]
    [InlineData("goal 3 red\nflag Fast", Map, 8, "There is no LevelFlags \"Fast\".")]
    [InlineData("goal 3 red\nflag DontAutoCalculateGoals", Map, 8, "Without its goals a level is won at once.")]
    [InlineData("gaol 3 red", Map, 7, "\"gaol\" is none of")]
    [InlineData("// 3 red", Map, 5, "A level has 1 to 5 goals.")]
    [InlineData("goal 3 red", "map\n . . . .\n . . .", 10, "The row has 3 cells, the first one 4.")]
    [InlineData("goal 3 red", "map\n . . . .\n . x . .", 10, "\"x\" stands for nothing.")]
    [InlineData("goal 3 red", "map\n . V V V\n . V V V\n . . . .", 10, "\"V\" needs 2 x 2 cells.")]
    [InlineData("goal 3 red", "map\n . . . . .\n . # # # .\n . . . . .", 11, "Nothing can fall into cell 2,0.")]
    [InlineData("goal 3 red", "map\n . . # .\n . . ~ .\n . . . .", 10, "Nothing can fall into cell 2,1.")]
    [InlineData("goal 3 red", "map\n . . . .\n . . ~ .\n . . # .", 10, "The pipe has no exit.")]
    [InlineData("goal 3 red", "map\n . .\n . .", 9, "No random board has a move and no match.")]
    [InlineData("goal 3 red", "map\n . . . .\n . . . .\n r r r .", 9, "No random board has a move and no match.")]
    public void A_level_that_cannot_be_played_is_refused(string goal, string map, int line, string message)
    {
        m_content.Add("levels/town/mill.txt", $"{Head}{goal}\n{map}");

        // Bake collects faults in an AggregateException. Asking for a single one also shows that a
        // mistake drags no follow-up faults behind it.
        var fault = Assert.IsAssignableFrom<ContentException>(Assert.Single(Assert.Throws<AggregateException>(m_content.Bake).InnerExceptions));
        // Just the beginning is compared, because a message may go on after the given text, as it
        // does after "is none of".
        Assert.StartsWith(message, fault.Message, StringComparison.Ordinal);
        Assert.Equal((m_content.PathOf("levels/town/mill.txt"), line), (fault.File, fault.Line));
    }

    private string Read(string file) => Encoding.UTF8.GetString(m_content.ReadOutput()[file]);
}
