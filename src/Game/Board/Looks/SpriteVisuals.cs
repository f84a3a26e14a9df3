/*
 * Swaps the sprite of an image or renderer by level difficulty or by the league's scene. For the
 * table classes, SetLevelDifficulty picks the table for the current scene, looks up the sprite and
 * passes it to Show, where each subclass writes it to its own kind of target. The last class does
 * without tables and goes by the scene alone.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Board.Looks;

/// <summary>Takes a sprite from a table by difficulty; the league's scene has a table of its own.</summary>
public abstract class SpriteLevelDifficultyVisual : LevelDifficultyVisual
{
    public Dictionary<LevelDifficulty, Sprite> SpriteImageData { get; set; } = [];

    public Dictionary<LevelDifficulty, Sprite> SpriteImageDataCaptainsLeague { get; set; } = [];

    public Sprite? DefaultSprite { get; set; }

    /// <summary>
    /// Falls back to DefaultSprite both when the entry is missing and when its value is null. The
    /// result is null if there is no default either.
    /// </summary>
    public Sprite? GetSprite(LevelDifficulty difficulty) => SpriteImageData.GetValueOrDefault(difficulty) ?? DefaultSprite;

    public Sprite? GetSpriteCaptainsLeague(LevelDifficulty difficulty) => SpriteImageDataCaptainsLeague.GetValueOrDefault(difficulty) ?? DefaultSprite;

    /// <summary>
    /// Sealed so that the choice of table stays in one place; subclasses only say where the sprite
    /// goes.
    /// </summary>
    public sealed override void SetLevelDifficulty(LevelDifficulty levelDifficulty) =>
        Show(CaptainsLeagueUtility.IsInLeagueScene ? GetSpriteCaptainsLeague(levelDifficulty) : GetSprite(levelDifficulty));

    /// <summary>
    /// Must accept null, which arrives when neither the table nor DefaultSprite has a sprite.
    /// </summary>
    protected abstract void Show(Sprite? sprite);
}

public sealed class ImageLevelDifficultyVisual : SpriteLevelDifficultyVisual
{
    public UiImage Image { get; set; } = null!;

    /// <summary>Turns an image red for hard levels and violet for the hardest.</summary>
    /// <param name="family">The sprites' name before the colour, as in "ui/ribbon_".</param>
    public static ImageLevelDifficultyVisual Add(UiImage image, string family, bool looksAhead = false) =>
        image.SceneObject.AddComponent<ImageLevelDifficultyVisual>(v =>
        {
            v.Image = image;
            // The sprite the image has now becomes the look for Easy and Medium, so Add has to run
            // before the image is changed for difficulty.
            v.DefaultSprite = image.Sprite;
            v.LooksAhead = looksAhead;
            // Both tables are the same dictionary, so the league's scene looks no different, and
            // an entry added to one shows up in the other. With the family "ui/ribbon_", Hard
            // takes "ui/ribbon_red" and SuperHard "ui/ribbon_violet".
            v.SpriteImageData = v.SpriteImageDataCaptainsLeague =
                new() { [LevelDifficulty.Hard] = Kit.GetSprite(family + "red"), [LevelDifficulty.SuperHard] = Kit.GetSprite(family + "violet") };
        });

    protected override void Show(Sprite? sprite) => Image.Sprite = sprite;
}

public sealed class SpriteImageLevelDifficultyVisual : SpriteLevelDifficultyVisual
{
    public SpriteImage SpriteImage { get; set; } = null!;

    protected override void Show(Sprite? sprite) => SpriteImage.Sprite = sprite;
}

public sealed class SpriteRendererSpriteSwapperLevelDifficultyVisual : SpriteLevelDifficultyVisual
{
    public SpriteRenderer SpriteRenderer { get; set; } = null!;

    protected override void Show(Sprite? sprite) => SpriteRenderer.Sprite = sprite;
}

/// <summary>Has another sprite in the league's scene, whatever the difficulty.</summary>
public sealed class ImageSpriteSwapperLevelDifficultyVisual : LevelDifficultyVisual
{
    public Sprite? DefaultSprite { get; set; }

    public Sprite? CaptainsLeagueSprite { get; set; }

    public UiImage Image { get; set; } = null!;

    /// <summary>
    /// There is no fallback between the two: a null league sprite is assigned as null.
    /// </summary>
    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty) =>
        Image.Sprite = CaptainsLeagueUtility.IsInLeagueScene ? CaptainsLeagueSprite : DefaultSprite;
}
