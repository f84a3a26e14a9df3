/*
 * Turns a swap of bomb and rocket into up to six rocket shots around Cell2. BeforeSwap prepares
 * the two graphics, then PlayAsync plays the orbit on the bomb's view, removes both pieces and
 * fires. The rating works on its own: it collects the cells around each possible centre and keeps
 * the better score.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>A bomb and a rocket fire rockets along three rows and three columns.</summary>
public sealed class BombXRocketCombo : SpecialPieceCombo
{
    private const float TurnDuration = 0.1f;

    /// <summary>The seconds in which the burst of the bomb clears.</summary>
    private const float LingerDuration = 0.6f;

    [Designer]
    private Feedback? m_explosionFeedback;

    /// <summary>Whether the first cell lies left of the second. In one column chance decides.</summary>
    public static bool IsMatchFromLeft(int cell1, int cell2, int width) =>
        cell1 % width == cell2 % width ? RandomCache.NextBool() : cell1 % width < cell2 % width;

    /// <summary>What lies where rows and columns cross counts twice.</summary>
    public static float GetScore(GameSession session, int cell)
    {
        (int width, int height) = (session.Level.Width, session.Level.Height);
        session.BoardManager.ToXY(cell, out int x, out int y);
        using UList<int> cells = new(2 * session.Level.SlotCount, Allocator.Temp);
        // Clamping keeps the strips on the board: at x = 0 only columns 0 and 1 are rated. Each of
        // the two passes adds a slot at most once, so twice the slot count is always enough room.
        for (int column = Math.Max(0, x - 1); column <= Math.Min(width - 1, x + 1); column++)
        {
            for (int row = Math.Max(0, y - RatedReach); row <= Math.Min(height - 1, y + RatedReach); row++)
                cells.Add(column + (row * width));
        }

        for (int row = Math.Max(0, y - 1); row <= Math.Min(height - 1, y + 1); row++)
        {
            for (int column = Math.Max(0, x - RatedReach); column <= Math.Min(width - 1, x + RatedReach); column++)
                cells.Add(column + (row * width));
        }

        return PropellerSolver.GetScore(session.BoardManager.GetCachedPropellerState(), cells.AsSpan());
    }

    /// <summary>
    /// Both cells are rated because either piece may be the one that is swiped, and the combo acts
    /// on the cell of the other.
    /// </summary>
    public override float GetPotentialHitScore(GameSession session, Item item1, Item item2) =>
        Math.Max(GetScore(session, item1.Address.Slot), GetScore(session, item2.Address.Slot));

    protected override void BeforeSwap(ComboRun run)
    {
        GraphicManager graphics = run.Session.GraphicManager;
        Item bomb = run.Find<MatchTntData>(out Item rocket);
        // The rocket that circles the bomb stands upright.
        if (run.Session.ItemManager.GetComponent<MatchRocketData>(rocket).Value.Orientation == Orientation.Horizontal)
            graphics.AnimateRotation(graphics.GetOwnedHandle(rocket), 90f, TurnDuration, JTEase.Linear);
        graphics.SortingOffset.Create(graphics.GetOwnedHandle(bomb), new SortingOffsetValue(2, 3));
    }

    protected override async Promise PlayAsync(ComboRun run)
    {
        GameSession session = run.Session;
        Item bomb = run.Find<MatchTntData>(out Item rocket);
        // True if the rocket lies left of the bomb. With a width of 9, rocket 12 and bomb 22 are
        // in columns 3 and 4, which gives true; rocket 12 and bomb 21 share column 3, so chance
        // decides.
        bool isFromLeft = IsMatchFromLeft(rocket.Address.Slot, bomb.Address.Slot, session.Level.Width);
        session.GraphicManager.ReleaseGraphic(rocket);
        MatchTntBehaviour view = run.TakeView<MatchTntBehaviour>(bomb, out GraphicHandle graphic);
        if (!await session.WaitAsync(view.PlayRocketOrbitAnimation(isFromLeft)))
            return;
        session.GraphicManager.ReleaseGraphic(graphic, delay: LingerDuration);
        // Frees both cells before the first shot, as two of the rockets start from Cell2 itself.
        run.RemoveItems();
        m_explosionFeedback?.Play();
        run.AnnounceDamage(run.Cell1);
        MatchRocketComponentManager rockets = session.GetSystem<MatchRocketComponentManager>()!;
        // Drawn once, so that all rockets of this combo carry the same reason.
        int reason = RandomCache.Next(1000, int.MaxValue);
        session.BoardManager.ToXY(run.Cell2, out int x, out int y);
        // The vertical rockets start side by side in row y, the horizontal ones above each other
        // in column x. The centre therefore fires once in each direction.
        for (int i = -1; i <= 1; i++)
            Fire(x + i, y, rockets.DefaultVerticalData);
        for (int i = -1; i <= 1; i++)
            Fire(x, y + i, rockets.DefaultHorizontalData);

        void Fire(int column, int row, MatchRocketData data)
        {
            // The cast turns -1 into a huge number, so one comparison covers both ends. With the
            // centre in the corner (0, 0), two shots are dropped and four remain.
            if ((uint)column >= (uint)session.Level.Width || (uint)row >= (uint)session.Level.Height)
                return;
            int cell = column + (row * session.Level.Width);
            int[] sources = [cell, run.Cell1, run.Cell2];
            run.AnnounceDamage(cell, sources);
            rockets.UseRocket(cell, data, reason: reason, fromIndex: sources);
        }
    }
}
