/*
 * Writes the record of a whole play by drawing on a BoardEncoderSystem when it is written, not
 * when it is created. WriteTo lets the base class write first, then adds the level, the guid and
 * the count of bought moves, and hands over to the system for the boards and moves. When MetaWrite
 * is set, fixed sample values take the place of live ones, so no system is needed.
 */
using System.Globalization;
using Tallbrook.Analytics;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Board.Analytics;

/// <summary>How a play of a level unfolded, as the system has it while the record is written.</summary>
public sealed class BoardJourneyAnalyticsEvent(BoardEncoderSystem? system = null) : AnalyticsEvent<BoardJourneyAnalyticsEvent>
{
    /// <summary>
    /// Live values come from the observer's level end event; where that is missing, numbers become
    /// 0 and names null.
    /// </summary>
    private static readonly ParameterTable<BoardJourneyAnalyticsEvent> s_parameters = new()
    {
        { "obstacle_hit_sum", e => e.MetaWrite ? 1 : e.End?.obstacle_hit_sum ?? 0 },
        { "pre_level_tier", e => e.MetaWrite ? 100 : e.End?.pre_level_tier ?? 0 },
        { "difficulty_group_name", e => e.MetaWrite ? "qwe" : e.End?.difficulty_group_name },
        { "difficulty_config_name", e => e.MetaWrite ? "qwe" : e.End?.difficulty_config_name },
        { "try_count", e => e.MetaWrite ? 1 : e.End?.try_count ?? 0 },
        { "moves_given", e => e.MetaWrite ? 1 : e.End?.moves_given ?? 0 },
    };

    public override string event_name => "board_journey";

    public override bool HighPriority => true;

    protected override ParameterTable<BoardJourneyAnalyticsEvent> Parameters => s_parameters;

    private AnalyticsObserver? Observer => system?.Session?.AnalyticsObserver;

    private MatchLevelEndAnalyticsEvent? End => Observer?.LevelEndEvent;

    /// <summary>
    /// Names the first missing link, tested from the outside in, as each later test relies on the
    /// earlier ones.
    /// </summary>
    private string? Lack => system?.Session switch
    {
        null => "Session is null",
        { BoardDependencyContainer: null } => "BoardDependencyContainer is null",
        { AnalyticsObserver: null } => "AnalyticsObserver is null",
        { AnalyticsObserver.GameGuid: null } => "GameGuid is null",
        _ => null,
    };

    public override void WriteTo(JsonWriter writer)
    {
        base.WriteTo(writer);
        if (MetaWrite)
        {
            WriteSample(writer);
            return;
        }

        writer.WriteKeyValue("level", system?.CurrentLevel ?? 0);
        // The gap is only logged. The record is still written, with 0 or null for what is missing.
        if (Lack is { } lack)
            EngineLog.Error(lack);
        writer.WriteKeyValue("game_guid", Observer?.GameGuid);
        writer.WriteKeyValue("add_moves_count", system?.AddMovesCount ?? 0);
        // An observer can only be reached through the system, so the system is not null here.
        if (Observer is not null)
            system!.WriteTo(writer);
    }

    public override void GetThirdPartyParams(List<KeyValuePair<string, string>> parameters)
    {
        parameters.Add(new("game_guid", Observer?.GameGuid ?? NorbelAnalytics.NULL_STR));
        parameters.Add(new("level", (system?.CurrentLevel ?? 0).ToString(CultureInfo.InvariantCulture)));
    }

    private static void WriteSample(JsonWriter writer)
    {
        writer.WriteKeyValue("game_guid", "asdqwe");
        writer.WriteKeyValue("level", 2);
        writer.WriteKeyValue("success", 1);
        writer.WriteKeyValue("add_moves_count", 0);
        writer.WriteKeyValue("shape", "0101000101110");
        writer.WriteKeyValue("width", 9);
        writer.WriteKeyValue("height", 11);
        // Fills every pair up to the limit that RecordMove keeps, B1 and M1 to B75 and M75.
        for (int i = 1; i <= BoardEncoderSystem.MostMoves; i++)
        {
            writer.WriteKeyValue($"B{i}", "00110011");
            writer.WriteKeyValue($"M{i}", "x1-y1;x2-y2");
        }
    }
}
