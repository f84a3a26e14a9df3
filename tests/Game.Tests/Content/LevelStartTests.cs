/*
 * Starts each level of the active manifest in turn on one test board and checks that its cells are
 * filled and that a move exists. The level's name is the failure message of the move check.
 */
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Game.Tests.Board;

namespace Tallbrook.Game.Tests.Content;

public sealed class LevelStartTests
{
    [Fact]
    public void Every_level_begins_with_a_full_board_and_a_move()
    {
        using TestBoard board = TestBoard.From("r");
        // The board "r" only supplies the runner and session; StartLevel replaces its level on
        // each pass.
        RuntimeLevelDatabase levels = RuntimeLevelDatabase.Instance;
        for (int i = 0; i < levels.ActiveManifest!.EntryCount; i++)
        {
            Assert.True(levels.TryGetLevel(levels.ActiveManifest.Id!, i, out LevelV2? level));
            board.Runner.StartLevel(level, GameSessionTriggerType.Start);

            Assert.DoesNotContain('.', board.ToString());
            Assert.True(board.Session.GetSystem<MatchManager>()!.Solver.AnySolutionExists(), level.Name);
        }
    }
}
