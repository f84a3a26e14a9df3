/*
 * Changes the material of texts to suit the level's difficulty or the league's scene. The base
 * class LevelDifficultyVisual finds the level and calls SetLevelDifficulty, which assigns one of
 * the materials the component holds. The materials are assigned as they are, not copied, so a
 * change made to one of them reaches whatever else uses it.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Board.Looks;

/// <summary>Takes a text's material from a table by difficulty.</summary>
public abstract class MaterialLevelDifficultyVisual : LevelDifficultyVisual
{
    /// <summary>
    /// Starts empty, so DefaultMaterial serves for each difficulty until entries are added.
    /// </summary>
    public Dictionary<LevelDifficulty, Material> MaterialData { get; set; } = [];

    public Material DefaultMaterial { get; set; } = null!;

    public Material GetMaterial(LevelDifficulty difficulty) => MaterialData.GetValueOrDefault(difficulty, DefaultMaterial);
}

public sealed class SpriteUITextMaterialLevelDifficultyVisual : MaterialLevelDifficultyVisual
{
    public SpriteUIText Text { get; set; } = null!;

    /// <summary>
    /// The material belongs to the text mesh inside the SpriteUIText, not to the component itself.
    /// </summary>
    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty) => Text.TextMesh.Material = GetMaterial(levelDifficulty);
}

public sealed class TMPMaterialLevelDifficultyVisual : MaterialLevelDifficultyVisual
{
    public UiText Text { get; set; } = null!;

    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty) => Text.Material = GetMaterial(levelDifficulty);
}

/// <summary>Has another material in the league's scene, whatever the difficulty.</summary>
public sealed class TMPMaterialSwapper : LevelDifficultyVisual
{
    public UiText Text { get; set; } = null!;

    public Material NormalMaterial { get; set; } = null!;

    public Material CaptainsLeagueMaterial { get; set; } = null!;

    /// <summary>
    /// The difficulty is ignored; the call only serves as the moment to look at the scene again.
    /// </summary>
    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty) =>
        Text.Material = CaptainsLeagueUtility.IsInLeagueScene ? CaptainsLeagueMaterial : NormalMaterial;
}

public sealed class MaterialLevelDifficultyText : LevelDifficultyVisual
{
    public UiText LevelText { get; set; } = null!;

    public Material HardLevelMaterial { get; set; } = UiParts.OnRed;

    public Material SuperHardLevelMaterial { get; set; } = UiParts.OnViolet;

    public Material EasyAndMediumLevelMaterial { get; set; } = UiParts.OnBlue;

    /// <summary>Lets the text's outline go with <see cref="ImageLevelDifficultyVisual.Add"/>.</summary>
    public static MaterialLevelDifficultyText Add(UiText text, bool looksAhead = false) =>
        text.SceneObject.AddComponent<MaterialLevelDifficultyText>(v =>
        {
            v.LevelText = text;
            // Keeps the material the text has now, so that it comes back after a hard level. Add
            // must therefore be called while the text still wears its normal material, or a hard
            // look would be taken for the normal one.
            v.EasyAndMediumLevelMaterial = text.Material;
            v.LooksAhead = looksAhead;
        });

    /// <summary>
    /// The last case covers Easy and Medium, and so also the refresh that finds no level, for which
    /// the base class passes Medium.
    /// </summary>
    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty) => LevelText.Material = levelDifficulty switch
    {
        LevelDifficulty.Hard => HardLevelMaterial,
        LevelDifficulty.SuperHard => SuperHardLevelMaterial,
        _ => EasyAndMediumLevelMaterial,
    };
}
