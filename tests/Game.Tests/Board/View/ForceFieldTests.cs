/*
 * Runs force fields and ripples on a small board and reads their effect back from the offset
 * managers of GraphicManager. Fields are added through ForceFieldManager to its position, scale or
 * colour controller, and stay in force until the object returned by AddField is disposed. Effects
 * build up over frames, so a test steps the board long enough to settle before it calls
 * AssertOffsets. The expected values come from the linear falloff set in CreateField.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class ForceFieldTests : IDisposable
{
    private const float Tolerance = 0.002f;

    /// <summary>
    /// Eight columns give the ripple test items at x = 1 to 7, all measured along row 0.
    /// </summary>
    private readonly TestBoard m_board = TestBoard.From("""
        gybygbyg
        ygybbgby
        gybygbyg
        """);

    private ForceFieldManager Fields => m_board.Session.GetSystem<ForceFieldManager>()!;

    public void Dispose() => m_board.Dispose();

    [Fact]
    public void Items_swing_to_where_a_field_wants_them_and_back()
    {
        using (Fields.AddField(CreateField(Fields.Position, strength: 0.2f)))
        using (Fields.AddField(CreateField(Fields.Scale, strength: 1.5f)))
        using (Fields.AddField(CreateField(Fields.Color, strength: 2f)))
        {
            m_board.Step(180);
            // The field reaches four cells to the right, and its strength falls with the distance.
            AssertOffsets(x: 0, push: 0f, scale: 1.5f, brightness: 2f);
            // One cell out of four leaves 75 percent of the strength: push is 0.2 * 0.75 = 0.15.
            // Scale and brightness are measured from 1, so 1.5 gives 1 + 0.5 * 0.75 = 1.375 and 2
            // gives 1 + 1 * 0.75 = 1.75.
            AssertOffsets(x: 1, push: 0.15f, scale: 1.375f, brightness: 1.75f);
            AssertOffsets(x: 3, push: 0.05f, scale: 1.125f, brightness: 1.25f);
            AssertOffsets(x: 5, push: 0f, scale: 1f, brightness: 1f);
        }

        m_board.Step(180);
        AssertOffsets(x: 1, push: 0f, scale: 1f, brightness: 1f);
        // Leaving the using blocks removes the fields, and a controller may only sleep once its
        // items have swung back to rest.
        Assert.False(Fields.Position.IsAwake || Fields.Scale.IsAwake || Fields.Color.IsAwake);
    }

    [Fact]
    public void Only_the_four_most_important_fields_act()
    {
        DisposableForceFieldAddition[] fields = [.. Enumerable.Range(0, 5).Select(_ => Fields.AddField(CreateField(Fields.Position, 0.1f)))];
        m_board.Step(180);
        // Each field pushes 0.1 * 0.75 = 0.075 here, so four give 0.3; a fifth would have made it
        // 0.375.
        AssertOffsets(x: 1, push: 0.3f);
        fields[0].Dispose();
        m_board.Step(180);
        // The field that had to wait takes the free place, which keeps the sum at four times
        // 0.075.
        AssertOffsets(x: 1, push: 0.3f);

        // The lower number wins: this field displaces one of the four and adds -0.3 * 0.75 =
        // -0.225, which cancels the 3 * 0.075 of the rest.
        using (Fields.AddField(CreateField(Fields.Position, strength: -0.3f, priority: -5)))
        {
            m_board.Step(180);
            AssertOffsets(x: 1, push: 0f);
        }

        foreach (DisposableForceFieldAddition field in fields.Skip(1))
            field.Dispose();
        // A field can be removed once only, which is also why the loop skips the first one,
        // disposed above.
        Assert.Throws<ArgumentException>(fields[1].Dispose);
    }

    [Fact]
    public void A_ripple_runs_outwards_and_is_gone()
    {
        Fields.Ripple(Vector3.Zero, length: 3f, strength: 0.3f, speed: 15f, fadeOutDistance: 10f, fadeOutThresholdPercent: 0.02f);
        List<int> order = [];
        for (int frame = 0; frame < 60; frame++)
        {
            m_board.Step();
            for (int x = 1; x < 8; x++)
            {
                // An item is noted the first time its push passes the threshold, so the list holds
                // the order of arrival and no duplicates.
                if (!order.Contains(x) && GetPush(x) > 0.003f)
                    order.Add(x);
            }

            // Whoever is taken away meanwhile doesn't hold the others up.
            if (frame == 10)
                m_board.Session.ItemManager.DestroyItem(m_board[4, 0]);
        }

        Assert.Equal([1, 2, 3, 4, 5, 6, 7], order);
        m_board.Step(120);
        AssertOffsets(x: 1, push: 0f, scale: 1f, brightness: 1f);
        AssertOffsets(x: 7, push: 0f, scale: 1f, brightness: 1f);
    }

    [Fact]
    public void A_ripple_ends_with_its_session()
    {
        // At a fifteenth of the speed used in the test above, the ripple is still under way after
        // 20 steps when the level starts again.
        Fields.Ripple(Vector3.Zero, length: 3f, strength: 0.3f, speed: 1f, fadeOutDistance: 10f, fadeOutThresholdPercent: 0.02f);
        m_board.Step(20);
        m_board.Runner.StartLevel(m_board.Session.Level, GameSessionTriggerType.PlayTest);
        m_board.Step(60);
        AssertOffsets(x: 1, push: 0f, scale: 1f, brightness: 1f);
    }

    /// <summary>
    /// The curve runs from 1 at the centre to 0 at MaxDistance, so strength drops by a quarter for
    /// each cell. The same strength goes into all four components, which lets one helper serve
    /// position, scale and colour.
    /// </summary>
    private static ForceField CreateField(ForceFieldController controller, float strength, int priority = 0) =>
        new(controller) { MaxDistance = 4f, Strength = new Vector4(strength), Priority = priority, FalloffCurve = Curve.Linear((0f, 1f), (1f, 0f)) };

    private float GetPush(int x)
    {
        GraphicManager graphics = m_board.Session.GraphicManager;
        // The result can be ignored, because an item without an offset yields zero here.
        graphics.PositionOffset.TryGetAggregateValue(graphics.GetOwnedHandle(m_board[x, 0]), out Vector3 offset);
        return offset.X;
    }

    private void AssertOffsets(int x, float push, float? scale = null, float? brightness = null)
    {
        GraphicManager graphics = m_board.Session.GraphicManager;
        GraphicHandle graphic = graphics.GetOwnedHandle(m_board[x, 0]);
        graphics.ScaleOffset.TryGetAggregateValue(graphic, out Vector3 actualScale);
        graphics.ColorOffset.TryGetAggregateValue(graphic, out Color color);
        Assert.Equal(push, GetPush(x), Tolerance);
        // An expectation left out is replaced by the actual value, so that comparison passes by
        // itself.
        Assert.Equal(scale ?? actualScale.X, actualScale.X, Tolerance);
        Assert.Equal(brightness ?? color.R, color.R, Tolerance);
    }
}
