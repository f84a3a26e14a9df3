/*
 * Colours images and texts by the difficulty of a level. The base class LevelDifficultyVisual
 * calls SetLevelDifficulty when a component is enabled, when a session is initialised and on a
 * refresh event, and the classes here answer by writing one colour to their target. Nothing
 * watches the tables or presets, so a change to them shows only at the next such call.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Looks;

/// <summary>Takes a colour from a table by difficulty.</summary>
public abstract class ColorLevelDifficultyVisual : LevelDifficultyVisual
{
    public Dictionary<LevelDifficulty, Color> ColorData { get; set; } = CreateDefaultTable();

    public Color DefaultColor { get; set; } = new(0.03f, 0.09f, 0.7f);

    /// <summary>
    /// A difficulty without an entry gets DefaultColor; with the default table, Medium does and
    /// Hard doesn't.
    /// </summary>
    public Color GetColor(LevelDifficulty difficulty) => ColorData.GetValueOrDefault(difficulty, DefaultColor);

    /// <summary>
    /// Builds a new dictionary at each call, so that changing one component's table leaves the
    /// others alone. The gradients build their table from this one and need its Hard entry.
    /// </summary>
    internal static Dictionary<LevelDifficulty, Color> CreateDefaultTable() => new()
    {
        [LevelDifficulty.Hard] = new Color(0.02f, 0.18f, 0.09f),
        [LevelDifficulty.SuperHard] = new Color(0f, 0.02f, 0.23f),
    };
}

public class ImageColorLevelDifficultyVisual : ColorLevelDifficultyVisual
{
    public UiImage Image { get; set; } = null!;

    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty) => Image.Color = GetColor(levelDifficulty);
}

/// <summary>Has a second table for as long as the league is on.</summary>
public sealed class ImageLevelDifficultyColor : ImageColorLevelDifficultyVisual
{
    public Dictionary<LevelDifficulty, Color> CaptainsLeagueColorData { get; set; } = CreateDefaultTable();

    /// <summary>
    /// Reads the tables itself because GetColor knows only ColorData. The test is whether the
    /// league is on, not whether its scene is showing.
    /// </summary>
    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty) =>
        Image.Color = (CaptainsLeagueUtility.IsActive ? CaptainsLeagueColorData : ColorData).GetValueOrDefault(levelDifficulty, DefaultColor);
}

public sealed class SpriteUITextColorLevelDifficultyVisual : ColorLevelDifficultyVisual
{
    public SpriteUIText Text { get; set; } = null!;

    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty) => Text.Color = GetColor(levelDifficulty);
}

public sealed class TMPColorLevelDifficultyVisual : ColorLevelDifficultyVisual
{
    public UiText Text { get; set; } = null!;

    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty) => Text.Color = GetColor(levelDifficulty);
}

/// <summary>Colours a text from presets. Where the preset has no entry, the text becomes clear.</summary>
public sealed class TMPColorSwapper : LevelDifficultyVisual
{
    public SimpleColorPreset NormalColorPreset { get; set; } = null!;

    public SimpleColorPreset CaptainsLeagueColorPreset { get; set; } = null!;

    public UiText Text { get; set; } = null!;

    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty)
    {
        (CaptainsLeagueUtility.IsInLeagueScene ? CaptainsLeagueColorPreset : NormalColorPreset).TryGetPreset(levelDifficulty, out Color color);
        // The result of TryGetPreset is not needed here, as a miss leaves the default colour in
        // the variable.
        Text.Color = color;
    }
}
