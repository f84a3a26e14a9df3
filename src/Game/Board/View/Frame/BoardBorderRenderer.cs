/*
 * Rents one pooled BoardBorder for each outline that PathUtility finds and keeps the instances in
 * m_borders until the next Clear. GenerateBorders replaces the whole set rather than adding to it.
 * The two power-up events switch the highlight of whatever borders stand at that moment, and
 * OnCreated has to register for them first.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Draws the frame around the board's cells.</summary>
public sealed class BoardBorderRenderer :
    BoardSceneComponent<BoardBorderRenderer>,
    IEventHandler<PowerUpExecutionStartedEvent>,
    IEventHandler<PowerUpExecutionFinishedEvent>
{
    private readonly List<PoolObject> m_borders = [];

    /// <summary>Draws the frame of the running session's board in place of the one before.</summary>
    public void GenerateBorders()
    {
        GameSession session = GameSession.Current ?? throw new InvalidOperationException("There is no session whose board could be framed.");
        // FindPaths finishes its list before the overload clears, so a failure here leaves the old
        // frame standing.
        GenerateBorders(PathUtility.FindPaths(session.BoardManager, session.BoardViewManager, session.Level));
    }

    /// <inheritdoc cref="GenerateBorders()"/>
    public void GenerateBorders(IEnumerable<BorderPath> outlines)
    {
        Clear();
        foreach (BorderPath outline in outlines)
        {
            PoolObject instance = PrefabPool.Rent(BoardBorder.Template);
            // Listed before Show, so that Clear returns the instance even if Show throws.
            m_borders.Add(instance);
            ((BoardBorder)instance.CustomReference!).Show(outline);
        }
    }

    public void Clear()
    {
        foreach (PoolObject border in m_borders)
            PrefabPool.ReturnInstance(border, showErrors: true);
        // Otherwise the next Clear would return the same instances a second time.
        m_borders.Clear();
    }

    public void OnEventReceived(ref PowerUpExecutionStartedEvent evt)
    {
        // With the flag set the highlight stays as it is; the finish event turns it off either
        // way.
        if (!evt.IgnoreMaskedBorder)
            Highlight(true);
    }

    public void OnEventReceived(ref PowerUpExecutionFinishedEvent evt) => Highlight(false);

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Listen<PowerUpExecutionStartedEvent>();
        this.Listen<PowerUpExecutionFinishedEvent>();
    }

    private void Highlight(bool isHighlighted)
    {
        foreach (PoolObject border in m_borders)
            ((BoardBorder)border.CustomReference!).IsHighlighted = isHighlighted;
    }
}
