/*
 * Plays levels by machine and looks for faults, and for state that one level hands on to the next.
 */
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.Board;

public sealed class MachinePlayerTests
{
    [Fact]
    public void Levels_can_be_played_to_their_end_and_leave_nothing_behind()
    {
        using MachinePlayer player = new();
        // Takes levels 1, 10, 19 and so on, all with one player, so leftovers would meet the next
        // level.
        for (int number = 1; number <= player.LevelCount; number += 9)
        {
            PlayedLevel level = player.PlayWildly(number, seed: 1);
            Assert.True(level.Faults.Count == 0, level.ToString());
        }
    }

    [Fact]
    public void A_level_goes_the_same_way_whatever_was_played_before()
    {
        using MachinePlayer player = new();
        string first = player.Play(20, seed: 7, new RandomPlay()).ToString();
        player.PlayWildly(5, seed: 1);
        Assert.Equal(first, player.Play(20, seed: 7, new RandomPlay()).ToString());
    }
}
