using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Match;

/// <summary>The shapes of matches, the most wanted first.</summary>
public sealed class MatchShapeDatabase
{
    [Designer]
    private List<MatchShape> m_shapes = [];

    /// <summary>The shapes in all directions, as the running session has them.</summary>
    public List<MatchShape> Shapes { get; } = [];

    public void Initialize(GameSession session)
    {
        MatchShapeUtility.FillOrientations(m_shapes, Shapes);
        if (!session.Level.ContainsAny(LevelFlags.DisableBoosterGenerator))
            return;
        foreach (MatchShape shape in Shapes)
            shape.Reward = default;
    }
}
