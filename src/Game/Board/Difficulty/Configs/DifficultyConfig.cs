using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>
/// How much the game helps or hinders the player. The difficulty of the moment is the share of the hits that the level still
/// takes, less what the special pieces on the board will do, by the share of the moves that are left.
/// </summary>
public sealed class DifficultyConfig : DataAsset
{
    /// <summary>In place of the asset's own name.</summary>
    [Designer]
    private string m_name = "";

    /// <summary>How easy the start board is among those that were found, from 0 to 1. Below 0 counts as 0.</summary>
    [Designer]
    public float StartStateScorePercentile { get; set; } = -1f;

    /// <summary>The hits that one propeller on the board is expected to do.</summary>
    [Designer]
    public float PropellerMultiplier { get; set; } = 1f;

    /// <inheritdoc cref="PropellerMultiplier"/>
    [Designer]
    public float RocketMultiplier { get; set; } = 1f;

    /// <inheritdoc cref="PropellerMultiplier"/>
    [Designer]
    public float TntMultiplier { get; set; } = 3f;

    /// <inheritdoc cref="PropellerMultiplier"/>
    [Designer]
    public float LightballMultiplier { get; set; } = 3f;

    /// <summary>How much of what the best special piece or combination would hit counts.</summary>
    [Designer]
    public float MaxComboScoreMultiplier { get; set; }

    /// <summary>Only reported with the state of the board; it takes no part in the difficulty.</summary>
    [Designer]
    public float HitLeftPercentageMultiplier { get; set; } = 1f;

    /// <summary>Added to the share of hits that are left.</summary>
    [Designer]
    public float HitLeftPercentageAdditiveConstant { get; set; } = 0.1f;

    /// <summary>Scales the whole difficulty.</summary>
    [Designer]
    public float MultiplicativeConstant { get; set; } = 1f;

    /// <summary>Whether hits that power-ups did count as if the level had never needed them.</summary>
    [Designer]
    public bool IgnorePowerUp { get; set; }

    /// <summary>The same for what the player brought into the level.</summary>
    [Designer]
    public bool IgnorePlb { get; set; }

    /// <summary>The hits that a win streak is worth, by its length.</summary>
    [Designer]
    public float WinStreakStep1Multiplier { get; set; } = 1f;

    [Designer]
    public float WinStreakStep2Multiplier { get; set; } = 2f;

    [Designer]
    public float WinStreakStep3Multiplier { get; set; } = 3f;

    [Designer]
    public float WinStreakStep4Multiplier { get; set; } = 4f;

    /// <summary>How often what falls may be chosen between two moves.</summary>
    [Designer(Min = 0)]
    public int MaxManipulationsPerUserInput { get; set; } = 3;

    /// <summary>The same while the player is being hindered.</summary>
    [Designer(Min = 0)]
    public int MaxManipulationsPerUserInputHardMode { get; set; } = 6;

    /// <summary>How many special pieces may come of what falls at one time.</summary>
    [Designer(Min = 0)]
    public int MaxBoostersPerDrop { get; set; } = 2;

    /// <summary>How far the game helps, by the difficulty of the moment: 0 hinders, 0.5 leaves all to chance, 1 helps.</summary>
    [Designer]
    public Curve EasinessByDifficulty { get; set; } = Curve.Constant(0.5f);

    /// <param name="currentStreak">The index of its step, or less than 0 if there is none.</param>
    public float GetStreakMultiplier(int currentStreak) => currentStreak switch
    {
        < 0 => 0f,
        0 => WinStreakStep1Multiplier,
        1 => WinStreakStep2Multiplier,
        2 => WinStreakStep3Multiplier,
        _ => WinStreakStep4Multiplier,
    };

    protected override void OnLoaded()
    {
        if (m_name.Length > 0)
            Name = m_name;
    }
}
