/*
 * Turns the shape of a level and its present board into compact text for BoardEncoderSystem. A
 * state is the list of slots, each with its items, followed by marked difficulty figures. The
 * class keeps no state of its own: all it needs comes from the session, and it only appends to the
 * builder it is given.
 */
using System.Text;
using Tallbrook.Board.Difficulty;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Obstacles;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Analytics;

/// <summary>Writes a board as a short text.</summary>
public sealed class BoardEncoder
{
    public const char Disabled = '0';
    public const char Enabled = '1';
    public const char UnknownItem = '?';
    public const char ItemSeparator = '.';
    public const char SlotSeparator = ';';
    public const string HitLeftSeparator = "/H";
    public const string MaxComboScoreSeparator = "/MCS";
    public const string MaxComboScoreMulSeparator = "/MCSM";
    /// <summary>
    /// This mark is also the beginning of /MCS, /MCSM and /ML, so whoever reads the text must try
    /// the longer marks first.
    /// </summary>
    public const string MultiplierSeparator = "/M";
    public const string AdditiveConstantSeparator = "/AC";
    public const string MovesLeftSeparator = "/ML";
    public const string CalculatedDifficultySeparator = "/D";
    public const string EasinessSeparator = "/E";

    private const int Decimals = 2;

    /// <summary>
    /// Writes one character per cell with no separator, so on, off, on becomes 101. The level must
    /// have a shape.
    /// </summary>
    public void WriteShape(GameSession session, StringBuilder sb)
    {
        foreach (LevelShapeEntry cell in session.Level.Shape!)
            sb.Append(cell == LevelShapeEntry.Enabled ? Enabled : Disabled);
    }

    /// <summary>The items of all slots from the bottom row up, then how hard the level is at this moment.</summary>
    public void WriteCurrentState(GameSession session, StringBuilder sb)
    {
        for (int slot = 0; slot < session.BoardManager.SlotCount; slot++)
        {
            if (slot > 0)
                sb.Append(SlotSeparator);
            // An enabled slot without items writes nothing, while a disabled one writes 0. Items a
            // and b, then an empty slot, then a disabled one give "a.b;;0".
            if (session.BoardManager.GetSlotEnabled(slot))
                AppendItems(session, sb, session.BoardManager.GetSlotItems(slot));
            else
                sb.Append(Disabled);
        }

        AppendDifficulty(session, sb);
    }

    public void AppendItem(GameSession session, StringBuilder sb, Item item)
    {
        // An invalid item, an unknown chain and a chain with a blank hash all end as one question
        // mark, so the item keeps its place in the slot.
        if (!item.IsValid || !session.ItemDatabase.TryGetItemChain(item.Chain, out ItemChain? chain) || string.IsNullOrWhiteSpace(chain.AnalyticsHashChar))
        {
            sb.Append(UnknownItem);
            return;
        }

        sb.Append(chain.AnalyticsHashChar);
        // The number is the lives left where the item has LivesData, otherwise its level. A hash
        // of b with 2 lives gives b2.
        if (chain.AnalyticsHashUseLevel)
            sb.Append(session.ItemManager.TryGetComponent(item, out ComponentAccess<LivesData> lives) ? lives.Value.Lives : item.Level);
    }

    private static void AppendDifficulty(GameSession session, StringBuilder sb)
    {
        DynamicDifficultyManager difficulty = session.DynamicDifficultyManager;
        // There may be no config; its four figures are then written as 0, so the marks stay
        // complete and in the same order.
        DifficultyConfig? config = difficulty.CurrentDifficultyConfig;
        sb.Append(HitLeftSeparator).Append(session.AnalyticsObserver.ObstacleHitLeft);
        sb.Append(MaxComboScoreSeparator).AppendFast(difficulty.MaxComboScore, Decimals);
        sb.Append(MaxComboScoreMulSeparator).AppendFast(config?.MaxComboScoreMultiplier ?? 0f, Decimals);
        sb.Append(MultiplierSeparator).AppendFast(config?.HitLeftPercentageMultiplier ?? 0f, Decimals);
        sb.Append(AdditiveConstantSeparator).AppendFast(config?.HitLeftPercentageAdditiveConstant ?? 0f, Decimals);
        sb.Append(MovesLeftSeparator).AppendFast(difficulty.MovesLeft, Decimals);
        sb.Append(CalculatedDifficultySeparator).AppendFast(difficulty.CurrentDifficulty, Decimals);
        sb.Append(EasinessSeparator).AppendFast(config?.EasinessByDifficulty.Evaluate(difficulty.CurrentDifficulty) ?? 0f, Decimals);
    }

    private void AppendItems(GameSession session, StringBuilder sb, ReadOnlySpan<Item> items)
    {
        for (int i = 0; i < items.Length; i++)
            AppendItem(session, i > 0 ? sb.Append(ItemSeparator) : sb, items[i]);
    }
}
