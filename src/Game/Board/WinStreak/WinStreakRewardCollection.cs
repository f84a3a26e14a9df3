using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.WinStreak;

/// <summary>Step i is what a streak of i + 1 wins brings onto the board.</summary>
public sealed class WinStreakRewardCollection : DataAsset
{
    [Designer]
    public List<WinStreakRewardStep> Steps { get; set; } = [];

    public WinStreakRewardStep GetStep(int index) => Steps[index];
}
