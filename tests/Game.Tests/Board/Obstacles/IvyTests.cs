/*
 * Checks the ivy in the overlay layer: play goes on beneath it, while taps, matches and blasts
 * send rings through its leaves. The component manager holds the rings as force fields. One job
 * bakes such rings into a grid, and another samples the grid for the push on a leaf. The tests
 * read rings from the manager and leaves from the tiles that GetTiles collects, or run the two
 * jobs directly.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.Simulation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class IvyTests
{
    public static readonly ObstacleCase Case = new("2.", static level => Cover(level, 2));

    private static IvyComponentManager Ivy => IvyComponentManager.Instance!;

    [Fact]
    public void A_tap_shakes_the_ivy_also_in_a_later_level()
    {
        using TestBoard board = TestBoard.From("ggbg1", setUp: static level => Cover(level, 5));
        board.Runner.StartLevel(board.Session.Level, GameSessionTriggerType.PlayTest);
        board.Settle();
        board.Tap((1, 0));
        board.Step(2);
        // Asks the running session for its manager, so a ring that went to the manager of the
        // earlier session would be missed here.
        Assert.Single(board.Session.GetSystem<IvyComponentManager>()!.ForceFields);
    }

    [Fact]
    public void Items_are_played_under_ivy_and_what_happens_to_them_sends_rings_through_it()
    {
        using TestBoard board = TestBoard.From("ggbg1", setUp: static level => Cover(level, 5));
        board.Tap((1, 0));
        board.Step(2);
        Assert.Equal([(1f, 200f)], GetRings());
        board.Step(70);
        Assert.Empty(GetRings());

        board.Swipe((3, 0), (2, 0));
        board.Settle();
        // The swipe completes ggg on cells 0 to 2, and each cell gets a ring with a third of 200.
        // The rings outlast Settle, so they don't keep the board busy; the 70 frames below let
        // them die out.
        Assert.Equal([(0f, 200f * (1f / 3)), (1f, 200f * (1f / 3)), (2f, 200f * (1f / 3))], GetRings().Order());
        board.Step(70);

        board.Session.GetSystem<BombDamageDealer>()!.ApplyBombDamage(4, RangeParameters.Manhattan_0_1, damage: 1, bombItem: default, delayPerSlot: 0f, new BlastOptions()).Forget();
        board.Step(1);
        Assert.Contains((4f, 150f), GetRings());
        board.Settle();
        Assert.Equal(0, board.GoalLeft("crate_1"));
        // GetTiles throws for a cell without a tile, so this shows that the ivy outlives the match
        // and the blast.
        Assert.Equal(5, GetTiles(board).Length);

        static (float Column, float Strength)[] GetRings() => [.. Ivy.ForceFields.Select(ring => (ring.Position.X, ring.BaseStrength))];
    }

    [Fact]
    public void Neighbours_differ_and_top_leaves_lie_over_all_others_also_when_tiles_are_used_again()
    {
        using TestBoard board = TestBoard.From("....", setUp: static level => Cover(level, 4));
        board.Restart();
        board.Restart();

        IvyBehaviour[] tiles = GetTiles(board);
        Sprite?[] variants = [.. tiles.Select(tile => tile.BackgroundRenderer.Sprite)];
        // The pictures repeat after three tiles, so the fourth tile has that of the first.
        Assert.Equal((3, variants[0]), (variants.Distinct().Count(), variants[3]));
        int leafCount = tiles.Sum(tile => tile.Leaves.Count);
        // Bottom leaves sort below leafCount, the number of leaves on the whole board, and top
        // leaves start there. A top leaf thus also covers the bottom leaves of neighbouring tiles.
        Assert.All(tiles.SelectMany(tile => tile.BottomLeafRenderers), leaf => Assert.InRange(leaf.SortingOrder, 0, leafCount - 1));
        Assert.All(tiles, tile => Assert.All(tile.TopLeafRenderers, leaf => Assert.InRange(leaf.SortingOrder - leafCount, 0, tile.Leaves.Count - 1)));
    }

    [Fact]
    public void A_ring_moves_the_leaves_near_it_more_than_the_wind_moves_those_far_away()
    {
        using TestBoard board = TestBoard.From(".........", setUp: static level => Cover(level, 9));
        IvyBehaviour[] tiles = GetTiles(board);
        (double near, double far) = (0, 0);

        tiles[0].OnTapped();
        for (int frame = 0; frame < 40; frame++)
        {
            // Movement is added up frame by frame, as a leaf that sways back to where it began
            // would otherwise seem to have stood still.
            Quaternion[][] before = [.. tiles.Select(tile => tile.Leaves.Select(leaf => leaf.LocalRotation).ToArray())];
            board.Step(1);
            near += GetMovement(tiles[1].Leaves, before[1]);
            far += GetMovement(tiles[8].Leaves, before[8]);
        }

        // The lower bound makes sure that the wind does move the far leaves; the upper one asks
        // for at least twice as much near the ring.
        Assert.InRange(far, 0.001, near / 2);

        static double GetMovement(IReadOnlyList<Transform> leaves, Quaternion[] before) =>
            leaves.Zip(before, (leaf, rotation) => Math.Abs(leaf.LocalRotation.Z - rotation.Z)).Average();
    }

    [Theory]
    // On the front, half way to its edge, beyond it, and under a heap of rings.
    [InlineData(1.25f, 1, 100f)]
    [InlineData(0.75f, 1, 50f)]
    [InlineData(2.75f, 1, 0f)]
    [InlineData(1.25f, 50, 4000f)]
    public void The_push_is_strongest_on_the_front_of_a_ring(float x, int ringCount, float expected)
    {
        const int Width = 4;
        float[] field = new float[4 * Width];
        // At time 1.5 the front has come 2.5 * (1.5 - 1) = 1.25 far. The push fades evenly over
        // the thickness of 1: x = 0.75 is 0.5 away and gets 50, x = 2.75 is 1.5 away and gets 0.
        IvyForceField ring = new(new Vector2(0f, 0.25f), StartTime: 1f, Speed: 2.5f, Thickness: 1f, BaseStrength: 100f);
        IvyForceFieldJob rings = new() { ForceFields = Enumerable.Repeat(ring, ringCount).ToArray(), BakedField = field, Time = 1.5f, Width = Width };
        for (int i = 0; i < field.Length; i++)
            rings.Execute(i);

        // Fifty rings of 100 would add up to 5000, but the push is capped at 4000.
        Assert.Equal(expected, new IvyLeafAnimationJob { BakedField = field, Width = Width, Height = 1 }.SampleBakedField(new Vector2(x, 0.25f)), 0.01f);
    }

    private static void Cover(LevelV2 level, int slotCount)
    {
        for (int slot = 0; slot < slotCount; slot++)
            level.AddObstacle("ivy", slot);
    }

    private static IvyBehaviour[] GetTiles(TestBoard board) =>
    [
        .. Enumerable.Range(0, board.Session.Level.SlotCount).Select(slot =>
            ObstacleGraphics.TryGet(board.Session.BoardManager.GetItem(slot, Layer.Overlay), out IvyBehaviour? tile) ? tile : throw new InvalidOperationException("No tile.")),
    ];
}
