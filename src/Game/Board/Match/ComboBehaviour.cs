using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Platform;

namespace Tallbrook.Board.Match;

/// <summary>What two special pieces do together.</summary>
public abstract class ComboBehaviour : DataAsset
{
    /// <summary>The chains of the piece that was swiped.</summary>
    [Designer]
    public List<ChainId> From { get; set; } = [];

    /// <summary>The chains of the piece that it was swiped onto.</summary>
    [Designer]
    public List<ChainId> To { get; set; } = [];

    /// <summary>Whether the two may come the other way round.</summary>
    [Designer]
    public bool AllowReverse { get; set; } = true;

    /// <summary>The best ones are shown to the player first.</summary>
    [Designer]
    public int Score { get; set; }

    [Designer]
    public VibrationPreset? DefaultVibration { get; set; }

    /// <summary>Ends when the effect has.</summary>
    /// <param name="item1">The one that was swiped.</param>
    public abstract Promise ExecuteComboAsync(GameSession session, Item item1, Item item2);

    /// <summary>How much the two would hit, as the board was when its state was last cached.</summary>
    /// <inheritdoc cref="ExecuteComboAsync"/>
    public abstract float GetPotentialHitScore(GameSession session, Item item1, Item item2);
}
