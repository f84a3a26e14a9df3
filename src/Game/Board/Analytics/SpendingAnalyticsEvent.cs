/*
 * Reports a payment in gold with its type and amount, and looks up the play it belongs to only
 * when the record is written.
 */
using Tallbrook.Analytics;
using Tallbrook.Board.Model;

namespace Tallbrook.Board.Analytics;

/// <summary>The player has paid gold.</summary>
public sealed class SpendingAnalyticsEvent : AnalyticsEvent<SpendingAnalyticsEvent>
{
    private static readonly ParameterTable<SpendingAnalyticsEvent> s_parameters = new()
    {
        { "type", e => e.type },
        { "coins_spent", e => e.coins_spent },
        { "game_guid", _ => GetGameGuid() },
    };

    public string? type;
    public int coins_spent;

    public override string event_name => "spending";

    /// <summary>
    /// Outside a level there is no session, so NULL_STR is given instead.
    /// </summary>
    public static string GetGameGuid() => GameSession.Current?.AnalyticsObserver?.GameGuid ?? NorbelAnalytics.NULL_STR;

    protected override void WriteParametersTo(JsonWriter writer)
    {
        // The event's own parameters come before the common ones.
        s_parameters.WriteTo(writer, this);
        WriteCommonParametersTo(writer);
    }
}
