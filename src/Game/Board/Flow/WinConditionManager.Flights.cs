using Tallbrook.Board.Model;

namespace Tallbrook.Board.Flow;

/// <content>Collected items fly to their counters.</content>
public sealed partial class WinConditionManager
{
    /// <summary>Shakes the goal and lets it shine.</summary>
    public void ShowGoalVfx(ChainId chainId) => throw new NotImplementedException();
}
