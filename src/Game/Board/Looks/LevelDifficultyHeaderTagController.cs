using Tallbrook.Board.Events;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.Looks;

/// <summary>Shows two tags for every level but an easy one. It looks only when it is enabled or told to refresh.</summary>
public sealed class LevelDifficultyHeaderTagController : LevelDifficultyVisual
{
    public SceneObject? HardTag1 { get; set; }

    public SceneObject? HardTag2 { get; set; }

    protected override bool OutlastsSession => false;

    public override void OnEventReceived(ref SessionInitializedEvent evt)
    {
    }

    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty)
    {
        HardTag1?.SetActive(levelDifficulty != LevelDifficulty.Easy);
        HardTag2?.SetActive(levelDifficulty != LevelDifficulty.Easy);
    }
}
