/*
 * Assembles the swap and match system from modules that designers configure and that reach one
 * another through these properties, as the swap logic does with System.Combo and System.Vfx.
 */
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Match;

/// <summary>Everything that the player does by swapping, and that the board does afterwards by matching.</summary>
public sealed class MatchManager : GameSystem<MatchManager>
{
    [Designer]
    public GoalAnimationData GoalCollectData { get; set; }

    [Designer]
    public MatchInputModule Input { get; set; } = new();

    [Designer]
    public MatchLogicModule Logic { get; set; } = new();

    [Designer]
    public MatchComboModule Combo { get; set; } = new();

    [Designer]
    public MatchSolverModule Solver { get; set; } = new();

    [Designer]
    public MatchHintModule Hints { get; set; } = new();

    [Designer]
    public MatchStuckGuard StuckGuard { get; set; } = new();

    [Designer]
    public MatchVfxModule Vfx { get; set; } = new();

    /// <summary>
    /// A new module needs an entry here besides its property. The list is built on each read, so it
    /// reflects modules that were replaced.
    /// </summary>
    public override IEnumerable<IGameSystemModule<MatchManager>> Modules => [Input, Logic, Combo, Solver, Hints, StuckGuard, Vfx];
}
