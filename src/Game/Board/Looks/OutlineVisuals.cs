/*
 * Colours texts by difficulty through the outline and underlay of their material, or through the
 * letters themselves. On the first call that finds a target, the base class gives it a copy of its
 * material and keeps that copy; later calls only write colours into it. Subclasses supply the
 * second kind of target through CopyTextMaterial. TryGetColor chooses the preset for both ways of
 * colouring.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Looks;

/// <summary>Colours the outline and underlay of a text from presets, in a material of the text's own.</summary>
public abstract class OutlineLevelDifficultyVisual : LevelDifficultyVisual
{
    private static readonly int s_outlineColor = ShaderProperty.Id("_OutlineColor");
    private static readonly int s_underlayColor = ShaderProperty.Id("_UnderlayColor");

    /// <summary>
    /// The copy the target wears, null until a target has been found. Once it is set, a target
    /// assigned later is not picked up.
    /// </summary>
    private Material? m_material;

    public SimpleColorPreset NormalLevelPreset { get; set; } = null!;

    public SimpleColorPreset? CaptainsLeagueLevelPreset { get; set; }

    /// <summary>Comes before the other target.</summary>
    public SpriteUIText? Target { get; set; }

    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty)
    {
        // Without the copy, the colours would spread to other texts that share the material. With
        // no target at all the field stays null, so the next call tries again.
        m_material ??= Target is null ? CopyTextMaterial() : Target.TextMesh.Material = new Material(Target.TextMesh.Material!);
        if (m_material is null)
        {
            Log.Error("No target set", this);
        }
        else if (TryGetColor(levelDifficulty, out Color color))
        {
            m_material.Set(s_outlineColor, color);
            m_material.Set(s_underlayColor, color);
        }
    }

    /// <summary>Gives the other target a copy of its material, if it is set.</summary>
    protected abstract Material? CopyTextMaterial();

    /// <summary>
    /// In the league's scene its preset is asked first, and the normal one fills in for a
    /// difficulty it lacks, though that miss is still logged. If both lack it, the result is false
    /// and callers leave the old colours.
    /// </summary>
    protected bool TryGetColor(LevelDifficulty difficulty, out Color color) =>
        (CaptainsLeagueUtility.IsInLeagueScene && CaptainsLeagueLevelPreset is { } league && league.TryGetPreset(difficulty, out color))
        || NormalLevelPreset.TryGetPreset(difficulty, out color);
}

public sealed class SpriteTextLevelDifficultyVisual : OutlineLevelDifficultyVisual
{
    public WorldText? TextTarget { get; set; }

    protected override Material? CopyTextMaterial() => TextTarget?.Material = new Material(TextTarget.Material!);
}

public sealed class UITextLevelDifficultyVisual : OutlineLevelDifficultyVisual
{
    /// <summary>Colours the letters of both targets instead.</summary>
    public bool UseTextColor { get; set; }

    public UiText? TextTarget { get; set; }

    public override void SetLevelDifficulty(LevelDifficulty levelDifficulty)
    {
        // With UseTextColor on, the base method is skipped, so no material is copied and a missing
        // target is not logged.
        if (!UseTextColor)
        {
            base.SetLevelDifficulty(levelDifficulty);
        }
        else if (TryGetColor(levelDifficulty, out Color color))
        {
            // Both targets are coloured here, while the outline way uses TextTarget only if Target
            // is null.
            Target?.Color = color;
            TextTarget?.Color = color;
        }
    }

    protected override Material? CopyTextMaterial() => TextTarget?.Material = new Material(TextTarget.Material);
}
