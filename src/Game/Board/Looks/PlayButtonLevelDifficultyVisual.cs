/*
 * Dresses the play button for the level's difficulty. SetLevelDifficulty sizes the counters, shows
 * or hides the badge and its text, and for hard levels fills in the wording and sprites. The
 * counters' numbers are not written here.
 */
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Board.Looks;

/// <summary>Tells on the play button that a level is hard, and by how much its rewards are multiplied.</summary>
public sealed class PlayButtonLevelDifficultyVisual : LevelDifficultyVisual
{
    public UiText Text { get; set; } = null!;

    public UiText CounterText { get; set; } = null!;

    public UiText? CaptainsCounterText { get; set; }

    /// <summary>The two images lie on or below it.</summary>
    public SceneObject Badge { get; set; } = null!;

    public UiImage BadgeTextImage { get; set; } = null!;

    public UiImage BadgeBGImage { get; set; } = null!;

    public (Sprite Text, Sprite Background) HardBadge { get; set; }

    public (Sprite Text, Sprite Background) SuperHardBadge { get; set; }

    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty)
    {
        bool isHard = levelDifficulty is LevelDifficulty.Hard or LevelDifficulty.SuperHard;
        CounterText.FontSize = isHard ? 75.5f : 87f;
        // Follows the main counter, so both are 75.5 on hard levels and 87 otherwise.
        CaptainsCounterText?.FontSize = CounterText.FontSize;
        Badge.SetActive(isHard);
        Text.SceneObject.SetActive(isHard);
        // The wording and sprites keep their last values while hidden, and are set anew whenever
        // the badge is shown.
        if (!isHard)
            return;
        bool isSuperHard = levelDifficulty == LevelDifficulty.SuperHard;
        Text.Text = isSuperHard ? "SUPER HARD" : "HARD";
        // The longer wording gets the smaller size.
        Text.FontSize = isSuperHard ? 32f : 40f;
        (BadgeTextImage.Sprite, BadgeBGImage.Sprite) = isSuperHard ? SuperHardBadge : HardBadge;
    }
}
