/*
 * Sets the two colours of a gradient by level difficulty, either from tables held by the component
 * or from shared presets. SetLevelDifficulty, run by the base class, picks the normal or the
 * league's source, looks up a pair and hands both colours to the UIGradient. The table path always
 * finds a pair thanks to a fallback, while the preset path can leave the gradient untouched.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Looks;

/// <summary>Takes two colours from a table by difficulty.</summary>
public abstract class GradientLevelDifficultyVisual : LevelDifficultyVisual
{
    /// <summary>
    /// Stands in for difficulties without an entry, which in the default tables includes Easy and
    /// Medium.
    /// </summary>
    private static readonly ColorPair s_defaultColors = new(Color.White, Color.Black);

    public Dictionary<LevelDifficulty, ColorPair> ColorData { get; set; } = CreateDefaultTable();

    public Dictionary<LevelDifficulty, ColorPair> CaptainsLeagueColorData { get; set; } = CreateDefaultTable();

    public ColorPair GetColors(LevelDifficulty difficulty) => ColorData.GetValueOrDefault(difficulty, s_defaultColors);

    public ColorPair GetCaptainSLeagueColors(LevelDifficulty difficulty) => CaptainsLeagueColorData.GetValueOrDefault(difficulty, s_defaultColors);

    private static Dictionary<LevelDifficulty, ColorPair> CreateDefaultTable()
    {
        Dictionary<LevelDifficulty, Color> colors = ColorLevelDifficultyVisual.CreateDefaultTable();
        // The second colour is the Hard one in each pair: Hard gets (0.02, 0.18, 0.09) twice, and
        // SuperHard goes from (0, 0.02, 0.23) to (0.02, 0.18, 0.09). The lookup throws if the
        // colour table has no Hard entry.
        return colors.ToDictionary(entry => entry.Key, entry => new ColorPair(entry.Value, colors[LevelDifficulty.Hard]));
    }
}

public sealed class ImageLevelDifficultyGradient : GradientLevelDifficultyVisual
{
    public UIGradient Gradient { get; set; } = null!;

    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty)
    {
        // Goes by the league being on, whereas GradientColorPresetSetter goes by its scene.
        ColorPair colors = CaptainsLeagueUtility.IsActive ? GetCaptainSLeagueColors(levelDifficulty) : GetColors(levelDifficulty);
        Gradient.SetColors(colors.ColorOne, colors.ColorTwo);
    }
}

/// <summary>Colours a gradient from presets. Where the preset has no entry, it stays as it is.</summary>
public sealed class GradientColorPresetSetter : LevelDifficultyVisual
{
    public GradientColorPreset NormalGradientColorPreset { get; set; } = null!;

    public GradientColorPreset CaptainsLeagueGradientColorPreset { get; set; } = null!;

    public UIGradient Gradient { get; set; } = null!;

    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty)
    {
        GradientColorPreset preset = CaptainsLeagueUtility.IsInLeagueScene ? CaptainsLeagueGradientColorPreset : NormalGradientColorPreset;
        if (preset.TryGetPreset(levelDifficulty, out ColorPair colors))
            Gradient.SetColors(colors.ColorOne, colors.ColorTwo);
    }
}
