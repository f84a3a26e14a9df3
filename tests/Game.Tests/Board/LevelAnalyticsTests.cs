/*
 * Plays one short level, a swipe and a tap, then quits and checks the names, order and parameters
 * of the records that were sent.
 */
using System.Text.Json;
using Tallbrook.Game.Tests.Analytics;

namespace Tallbrook.Game.Tests.Board;

public sealed class LevelAnalyticsTests
{
    [Fact]
    public void A_level_reports_its_start_what_was_played_and_how_it_ended()
    {
        // Filled in by the set-up callback, so that the dispatcher is there before the level
        // starts and reports it.
        RecordingDispatcher records = null!;
        using TestBoard board = TestBoard.From("""
            gyry#
            rrbrg
            ygybp
            """, refill: "pbgy", setUp: _ => records = new RecordingDispatcher());
        board.Settle();
        // Moves the upper r down into rrbrg for a line of four. That leaves a rocket at (2, 1),
        // which the tap sets off.
        board.Swipe((2, 2), (2, 1));
        board.Settle();
        board.Tap((2, 1));
        board.Settle();
        string width = $"{board.Session.Level.Width}";
        board.Runner.EndSession(quit: true, appQuit: true);
        board.Step(120);

        string[] expected = ["level_start", "board_journey", "match_level_end", "high_skill_user"];
        // Compares order and number: a name sent twice would fail.
        Assert.Equal(expected, records.Names.Where(expected.Contains));
        OrderedDictionary<string, string> start = records.ParametersOf("level_start");
        OrderedDictionary<string, string> end = records.ParametersOf("match_level_end");
        Assert.Equal((start["game_guid"], "PlayTest"), (end["game_guid"], end["trigger"]));
        Assert.Equal(111, end.IndexOf("diff_fsm_state") - end.IndexOf("level_parent_id"));
        Assert.All(["user_4_match", "user_total_match", "user_created_rocket", "rocket_activated", "quit", "app_quit"], key => Assert.Equal((key, "1"), (key, end[key])));
        Assert.Equal(("0", "0"), (end["success"], end["user_unknown_match"]));
        Assert.InRange(long.Parse(end["duration_ms"]), long.Parse(end["duration_idle_ms"]), 20_000);

        JsonElement journey = records.Last("board_journey");
        // Slots are listed from the bottom row up, so the wall in the upper right corner is the
        // final 0 of the shape.
        Assert.Equal(
            [width, "111111111111110", "2-2;2-1", "2-1"], ((string[])["width", "shape", "M1", "M2"]).Select(key => journey.GetProperty(key).ToString()));
        Assert.StartsWith("y;g;y;b;p;r;r;b;r;g;g;y;r;y;0/H", journey.GetProperty("B1").GetString());
        // Two moves give three boards, the last one showing how it ended.
        Assert.True(journey.TryGetProperty("B3", out _) && !journey.TryGetProperty("M3", out _));
    }
}
