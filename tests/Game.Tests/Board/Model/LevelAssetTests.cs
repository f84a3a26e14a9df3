/*
 * Checks the repairs and derived values of Level assets: minimum size, migration of the old grid,
 * and star thresholds, together with the wrap-around of LevelCollection. A test board supplies
 * item templates by their letter or digit. EnsureContentIsValid sizes Shape and Spawns to the slot
 * count, so it runs before entries are set or scores worked out.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class LevelAssetTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("rg");

    public void Dispose() => m_board.Dispose();

    /// <summary>
    /// Both sides are brought into 1 to 15 just when one of them is 0: 20 by 0 becomes 15 by 1, but
    /// 20 by 9 is left as it is.
    /// </summary>
    [Theory]
    [InlineData(0, 9, 1, 9)]
    [InlineData(20, 0, 15, 1)]
    [InlineData(20, 9, 20, 9)]
    public void A_level_without_room_gets_some(int width, int height, int newWidth, int newHeight)
    {
        Level level = new() { Width = width, Height = height };
        level.EnsureContentIsValid();
        Assert.Equal((newWidth, newHeight, level.SlotCount, level.SlotCount), (level.Width, level.Height, level.Shape.Length, level.Spawns.Length));
    }

    [Fact]
    public void The_old_grid_is_migrated_once()
    {
        Level level = new() { Width = 5, Height = 1 };
        // Plain numbers from 0 up and groups give an enabled slot, -1 gives 2 and -7 gives 0. The
        // plain 0 leaves no item, whereas group 0 does, so entries remain for slots 0 and 4.
        level.OldLayers = [new GridLayer { Slots = [new(false, 5), new(false, -1), new(false, -7), new(false, 0), new(true, 0)] }];

        Assert.Equal((true, false), (level.Migrate(), level.Migrate()));
        Assert.Equal([1, 2, 0, 1, 1], level.Shape.Select(entry => (int)entry));
        Assert.Equal([0, 4], level.ItemEntries.Select(entry => entry.Slot));
        Assert.Equal((false, true), (level.ContainsGroup(0), level.ContainsGroup(4)));
    }

    [Fact]
    public void A_collection_goes_round_both_ways()
    {
        LevelCollection collection = new();
        collection.SetLevels([new(), new(), new(), new(), new()]);
        // With five levels, -1 is the last one, 4, and 7 wraps to 2.
        Assert.Equal((4, 2), (collection.IndexOf(collection.GetLevel(-1)), collection.IndexOf(collection.GetLevel(7))));
    }

    [Theory]
    [InlineData(5, 1.55f)]
    [InlineData(25, 1.85f)]
    public void Colours_score_once_for_their_goal_and_crates_with_every_level(int index, float secondStar)
    {
        ItemTemplate red = TestBoard.TemplateOf('r');
        Level level = new() { Width = 2, Height = 1, IndexInCollection = index };
        level.EnsureContentIsValid();
        // The second goal has the same chain, so its 7 adds nothing to the 10.
        level.Goals = [new LevelGoal(red.ChainId, ItemLevel._1, 10), new LevelGoal(red.ChainId, ItemLevel._1, 7)];
        // The unknown id 987654 is passed over. The item '2' scores for itself and for '1' below
        // it, which makes 10 + 2 = 12 hits.
        level.ItemEntries = [new(TestBoard.TemplateOf('2').Guid, false, 0, Layer.Default), new(987654, false, 1, Layer.Default)];
        level.ValidateStarThresholds();

        float score = 200f * ((10 * red.ScoreMultiplier) + TestBoard.TemplateOf('1').ScoreMultiplier + TestBoard.TemplateOf('2').ScoreMultiplier);
        Assert.Equal((12, score, score * secondStar), (level.ObstacleHitCount, level.StarThresholds[0], level.StarThresholds[1]));
    }
}
