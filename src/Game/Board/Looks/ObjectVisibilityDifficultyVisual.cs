using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.Looks;

/// <summary>Shows each listed object for its difficulty only, and a default one where none is listed.</summary>
public sealed class ObjectVisibilityDifficultyVisual : LevelDifficultyVisual
{
    public (LevelDifficulty Difficulty, SceneObject Target)[] ObjectVisibilityData { get; set; } = [];

    public SceneObject? DefaultGameObject { get; set; }

    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty)
    {
        foreach ((LevelDifficulty difficulty, SceneObject target) in ObjectVisibilityData)
            target.SetActive(difficulty == levelDifficulty);
        DefaultGameObject?.SetActive(!ObjectVisibilityData.Any(data => data.Difficulty == levelDifficulty));
    }
}
