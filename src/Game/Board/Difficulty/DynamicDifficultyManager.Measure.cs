/*
 * Works out how hard the running level is and keeps the result for readers.
 * UpdateCurrentDifficulty rates the special pieces, takes their expected hits off those that are
 * left, and weighs the rest against the moves that are left. It runs when the board is initialised
 * and when the pre-level boosters have been placed, and can be called from outside. Hits by
 * power-ups are summed up in between and count from the next update on. Piece counts, hits and
 * moves are read afresh at each access, while CurrentDifficulty and MaxComboScore stay as the last
 * update left them.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Difficulty;

/// <content>How hard the level is at the moment.</content>
public sealed partial class DynamicDifficultyManager
{
    /// <summary>
    /// Floor for both divisors of the difficulty, so that no hits to do or no moves left gives a
    /// large figure and not a division by zero.
    /// </summary>
    private const float MinRatio = 0.001f;

    /// <summary>What all figures are between sessions.</summary>
    private const int None = -1;

    /// <summary>
    /// Working list of GetMaxPairScore, kept so that its storage is reused. Its content means
    /// nothing outside that method.
    /// </summary>
    private readonly List<Item> m_pieces = [];
    private int m_powerUpHitCount;

    /// <summary>
    /// 1 where the player needs as large a share of the hits as of the moves that he has left, more where he is worse off. As old
    /// as the last update, and 0 without a <see cref="CurrentDifficultyConfig"/>.
    /// </summary>
    public float CurrentDifficulty
    {
        get => Session is null ? None : field;
        private set;
    }

    /// <summary>What the best special piece, or the best two together, would have hit at the last update.</summary>
    public float MaxComboScore { get; private set; }

    public int PropellerCount => Session is null ? None : m_propellerManager.AliveItemCount;

    public int RocketCount => Session is null ? None : m_rocketManager.AliveItemCount;

    public int TntCount => Session is null ? None : m_tntManager.AliveItemCount;

    public int LightballCount => Session is null ? None : m_lightballManager.AliveItemCount;

    public float ObstacleHitSum => Session is null ? None : m_analyticsObserver.ObstacleHitSum;

    public float ObstacleHitLeft => Session is null ? None : m_analyticsObserver.ObstacleHitLeft;

    public float MovesLeft => Session is null ? None : m_moveCounter.MovesLeft;

    public float MovesGiven => Session is null ? None : m_moveCounter.MovesUsed + MovesLeft;

    public float ObsHitLeftPercentage => Session is null ? None : ObstacleHitLeft / ObstacleHitSum;

    public float MovesLeftPercentage => Session is null ? None : MovesLeft / MovesGiven;

    /// <summary>
    /// With 40 of 100 hits and 10 of 20 moves left it is 0.4 / 0.5 = 0.8. Unlike CurrentDifficulty
    /// it takes no account of special pieces or of the config.
    /// </summary>
    [PublicAPI]
    public float ObsPercentageOverMovePercentage => Session is null ? None : ObsHitLeftPercentage / MovesLeftPercentage;

    /// <summary>The hits that the special pieces on the board will do.</summary>
    public float BoosterDiscount =>
        Session is null ? None
        : CurrentDifficultyConfig is not { } config ? RocketCount + PropellerCount + TntCount + LightballCount
        : (config.RocketMultiplier * RocketCount) + (config.PropellerMultiplier * PropellerCount) + (config.TntMultiplier * TntCount)
            + (config.LightballMultiplier * LightballCount) + (config.MaxComboScoreMultiplier * MaxComboScore);

    /// <summary>
    /// Falls below 0 when the pieces are expected to do more hits than are left; only
    /// UpdateCurrentDifficulty clamps that.
    /// </summary>
    [PublicAPI]
    public float BoosterAdjustedObstacleHitLeftPercentage => Session is null ? None : (ObstacleHitLeft - BoosterDiscount) / ObstacleHitSum;

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        UpdateCurrentDifficulty();
        // Without a LevelEndEvent nothing is written. Without a config or group its name is set to
        // null.
        m_analyticsObserver.LevelEndEvent?.difficulty_config_name = CurrentDifficultyConfig?.Name;
        m_analyticsObserver.LevelEndEvent?.difficulty_group_name = CurrentDifficultyConfigGroup?.Name;
    }

    public void OnEventReceived(ref PreLevelBoosterPlacementFinishedEvent evt) => UpdateCurrentDifficulty();

    /// <summary>
    /// Only adds up; the difficulty itself isn't worked out again here. GetHitSum uses the total if
    /// the config ignores power-ups.
    /// </summary>
    public void OnEventReceived(ref PowerUpBoardActionFinishedEvent evt) => m_powerUpHitCount += evt.HitLeftChangeAmount;

    public void UpdateCurrentDifficulty()
    {
        if (CurrentDifficultyConfig is not { } config)
            return;
        Session.BoardManager.UpdateMatchAreaRatio();
        Session.BoardManager.UpdateObstacleCellCount();
        Session.BoardManager.UpdateCachedPropellerState();
        // Must be set before the next line, because BoosterDiscount reads it. The cap keeps a
        // piece that could hit 12 from counting for more than the 5 hits that are left.
        MaxComboScore = Math.Min(GetMaxComboScore(), ObstacleHitLeft);
        // With 50 of 100 hits left, a discount of 10, nothing ignored, the constants 0.1 and 1,
        // and half of the moves left, the share is 0.4, the difficulty 0.5, and the result 0.5 * 1
        // / 0.5 = 1.
        float hitShare = (ObstacleHitLeft - BoosterDiscount) / Math.Max(GetHitSum(config), MinRatio);
        // A discount above the hits that are left makes the share negative, so the result is held
        // at 0.
        float difficulty = Math.Max(hitShare + config.HitLeftPercentageAdditiveConstant, 0f);
        CurrentDifficulty = difficulty * config.MultiplicativeConstant / GetMovesRatio();
    }

    /// <summary>
    /// MovesGiven is tested first because MovesLeftPercentage divides by it. At the floor of 0.001
    /// the difficulty is multiplied by 1000.
    /// </summary>
    private float GetMovesRatio() => MovesGiven == 0f ? MinRatio : Math.Max(MovesLeftPercentage, MinRatio);

    /// <summary>The hits that the player has to do by matching.</summary>
    private float GetHitSum(DifficultyConfig config)
    {
        float sum = m_analyticsObserver.ObstacleHitSum;
        if (config.IgnorePlb)
        {
            // Takes off what the config expects of these pieces, not what they really hit. With
            // the default multipliers, two TNTs and a streak index of 0 take off 3 * 2 + 1 = 7.
            sum -= (config.TntMultiplier * m_tntPlbUsedCount) + (config.RocketMultiplier * m_rocketPlbUsedCount)
                + (config.LightballMultiplier * m_lightballPlbUsedCount) + config.GetStreakMultiplier(m_currentStreak);
        }

        // Can reach 0 or less, which is why the caller applies MinRatio.
        return config.IgnorePowerUp ? sum - m_powerUpHitCount : sum;
    }

    /// <summary>
    /// Rates adjacent pairs first, then single pieces, and skips a kind once the best so far
    /// reaches its limit. On a 9 by 9 board a best of 10 still has the TNTs rated, but neither the
    /// rockets, whose limit is 8, nor the propellers.
    /// </summary>
    private float GetMaxComboScore()
    {
        int longSide = Math.Max(Width, Height);
        float best = GetMaxPairScore();
        // All light balls hit the same.
        if (m_lightballManager.AliveItemCount > 0)
            best = Math.Max(best, m_lightballManager.GetPotentialHitScore(m_lightballManager.AliveItems[0]));
        // The static lambda gets the manager as an argument, so it captures nothing.
        if (best < 24f)
            Rate(m_tntManager, m_tntManager.AliveItems, static (system, item) => system.GetPotentialHitScore(item), 23f, ref best);
        if (best < longSide - 1)
            Rate(m_rocketManager, m_rocketManager.AliveItems, static (system, item) => system.GetPotentialHitScore(item), longSide - 1, ref best);
        if (best <= 3f)
            Rate(m_propellerManager, m_propellerManager.AliveItems, static (system, item) => system.GetPotentialHitScore(item), 4f, ref best);
        return best;
    }

    private float GetMaxPairScore()
    {
        m_pieces.Clear();
        // The order of filling fixes the order within a pair: a rocket is passed to the combo
        // before a TNT, never after it.
        m_pieces.AddRange(m_propellerManager.AliveItems.AsSpan());
        m_pieces.AddRange(m_rocketManager.AliveItems.AsSpan());
        m_pieces.AddRange(m_tntManager.AliveItems.AsSpan());
        m_pieces.AddRange(m_lightballManager.AliveItems.AsSpan());
        float best = 0f;
        for (int i = 0; i < m_pieces.Count; i++)
        {
            // Starting at i + 1 tries each pair once and never a piece with itself.
            for (int j = i + 1; j < m_pieces.Count; j++)
            {
                // Adjacency is tested first, so combos are looked up only for pieces that touch.
                // Pairs without a combo add nothing, and with no pair at all the result is 0.
                if (AreNeighbours(m_pieces[i], m_pieces[j]) && m_comboModule.TryGetCombo(m_pieces[i], m_pieces[j], out ComboBehaviour? combo))
                    best = Math.Max(best, combo.GetPotentialHitScore(Session, m_pieces[i], m_pieces[j]));
            }
        }

        return best;
    }

    private bool AreNeighbours(Item item1, Item item2)
    {
        ToXY(item1.Address.Slot, out int x1, out int y1);
        ToXY(item2.Address.Slot, out int x2, out int y2);
        // The steps across and down must add up to 1, so (2,3) and (3,3) are neighbours, but (2,3)
        // and (3,4), with a sum of 2, are not.
        return Math.Abs(x1 - x2) + Math.Abs(y1 - y2) == 1;
    }

    /// <param name="most">What such a piece hits at best. Others needn't be looked at then.</param>
    private static void Rate<T>(T system, UList<Item> items, Func<T, Item, float> getScore, float most, ref float best)
    {
        // An empty list leaves best as it was, and best never gets smaller.
        foreach (Item item in items.AsSpan())
        {
            float score = getScore(system, item);
            best = Math.Max(best, score);
            // Tested after best has been raised, so the score that ends the search is counted too.
            if (score >= most)
                return;
        }
    }
}
