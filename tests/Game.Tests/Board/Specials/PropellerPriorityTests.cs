/*
 * Checks how propellers value obstacles and hold on to their targets. AddObstacle lays an item
 * with a priority of 5 on the overlay, Announce sends the event by which a propeller claims or
 * hits cells, and GetPriorities reads the resulting score of each slot as one propeller sees it.
 * The other tests let real propellers fly and watch their events or the slot they hit.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Specials;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Specials;

/// <summary>The goal of test boards is red.</summary>
public sealed class PropellerPriorityTests
{
    /// <param name="cellCount">How much of the obstacle each hit reaches.</param>
    [Theory]
    [InlineData(BoardFlags.None, 1)]
    [InlineData(BoardFlags.DisableMultipleBombDamage, 2)]
    public void Obstacles_are_worth_as_many_hits_as_they_take(BoardFlags flags, int cellCount)
    {
        using TestBoard board = TestBoard.From("gyb*g");
        Item obstacle = AddObstacle(board, (0, 0), level: 3, width: 2);
        obstacle.AddFlags(flags);
        Assert.Equal([5f, 5f, 0f, -0.01f, 0f], GetPriorities(board, propeller: 9));

        // The obstacle has level 3, so it keeps its worth until three propellers have claimed it.
        // Slot 1 is read although a single-cell claim names only slot 0, because claims count for
        // the whole obstacle. A claim on both cells still counts once when multiple damage is
        // disabled.
        foreach (int propeller in new[] { 1, 2, 3 })
        {
            Assert.Equal(5f, GetPriorities(board, propeller: 9)[1]);
            Announce(board, propeller, hasHit: false, cellCount);
        }

        // A newcomer finds nothing left to gain, while propeller 3 still sees the full value
        // because its own claim is not held against it. The hit announced next frees one claim,
        // and as the obstacle itself was not damaged it is worth 5 again.
        Assert.Equal((0f, 5f), (GetPriorities(board, propeller: 9)[1], GetPriorities(board, propeller: 3)[0]));
        Announce(board, propeller: 2, hasHit: true, cellCount);
        Assert.Equal(5f, GetPriorities(board, propeller: 9)[1]);

        DisablePriorityRequest request = new(obstacle);
        board.Session.EventManager.SendEvent(request);
        Assert.Equal(0f, GetPriorities(board, propeller: 9)[1]);
        board.Session.ItemManager.DestroyItem(obstacle);
    }

    /// <summary>
    /// Two events are expected for each propeller, so the three of a pair make six. A propeller
    /// that wavered between equally good reds would add more.
    /// </summary>
    [Theory]
    [InlineData("g+ygrbygrbygrbygr", 2)]
    [InlineData("*+ygrbygrbygrbygr", 2)]
    // The three of a pair each have a goal of their own
    [InlineData("++ygrbygrbygrbygr", 6)]
    public void Propellers_keep_their_targets_among_equal_ones(string row, int changeCount)
    {
        using TestBoard board = TestBoard.From(row);
        board.Settle();
        board.Record<OnPropellerTargetChangedEvent>();
        board.Swipe((0, 0), (1, 0));
        board.Settle();
        Assert.Equal(changeCount, board.TakeEvents().Length);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_propeller_follows_an_obstacle_that_falls(bool inTheFrameOfItsLanding)
    {
        using TestBoard board = TestBoard.From("""
            gybygyb
            yg#+yg#
            gyb#gyb
            """);
        board.Settle();
        Item obstacle = AddObstacle(board, (6, 2), level: 1);
        // Starts at -1 because the expected slot is 0, which must not pass without a hit.
        int hitSlot = -1;
        board.On(obstacle, (ref BombDamageEvent evt) => hitSlot = evt.TargetSlot);
        // Fetched before the tap, while the cell still leads to the propeller.
        MatchPropellerBehaviour propeller = board.Session.GraphicManager.GetTransform(board[3, 1]).SceneObject.GetComponent<MatchPropellerBehaviour>()!;
        board.Tap((3, 1));
        do
            board.Step();
        while (inTheFrameOfItsLanding && !propeller.Done);
        // The obstacle is moved by hand from the top right to slot 0, either just after the start
        // or in the very frame in which the propeller is done. The hit has to follow it in both
        // cases.
        board.Session.BoardManager.RemoveItem(obstacle);
        board.Session.BoardManager.SetItem(new ItemAddress(0, Layer.Overlay), obstacle);
        board.Settle();
        Assert.Equal(0, hitSlot);
        Assert.False(obstacle.IsValid);
    }

    private static Item AddObstacle(TestBoard board, (int X, int Y) cell, int level, int width = 1)
    {
        // A copy is changed, so the template of the ordinary yellow piece stays as it is.
        ItemTemplate template = (ItemTemplate)TestBoard.TemplateOf('y').Clone();
        template.Components = [new MultiLevelProppellerPriority { Value = 5f }];
        board.Host.Data.Fill(template, $$"""{ "m_layer": "Overlay", "m_width": {{width}}, "Level": {{level}} }""", "test");
        return board.Session.ItemManager.CreateItem(template, new ItemAddress(board.SlotOf(cell), Layer.Overlay));
    }

    private static void Announce(TestBoard board, int propeller, bool hasHit, int cellCount)
    {
        UnsafeList<int> cells = new(cellCount, Allocator.Persistent);
        for (int cell = 0; cell < cellCount; cell++)
            cells.Add(cell);
        board.Session.EventManager.SendEvent(new OnPropellerTargetChangedEvent(cells, propeller, isRetarget: false, hasHit));
    }

    private static float[] GetPriorities(TestBoard board, int propeller)
    {
        using PropellerState state = PropellerSolver.GetState(board.Session, Allocator.Temp, RangeParameters.Single, propellerIndex: propeller);
        // The scores are copied out before the state is disposed.
        return state.AdditionalScores.AsSpan().ToArray();
    }
}
