using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Keeps the score of the level and says what obstacles are worth.</summary>
public sealed class ScoreManager : GameSystem<ScoreManager>
{
    [Designer]
    private FloatVariable m_levelScoreVariable = null!;

    [Designer(Min = 0)]
    public float BaseScorePerObstacleDestroyed { get; set; } = 200f;

    public float Score
    {
        get => m_levelScoreVariable.Value;
        set => m_levelScoreVariable.Value = value;
    }

    /// <summary>No rule of the game awards stars by score so far.</summary>
    public int StarsEarned { get; private set; }

    public float GetObstacleScore(ItemTemplate template) => BaseScorePerObstacleDestroyed * template.ScoreMultiplier;
}
