using Tallbrook.Board.Model;

namespace Tallbrook.Board.View;

/// <summary>
/// Says where slots lie and turns the pointer into gestures on them. A slot is one unit wide and its centre lies at its column
/// and row.
/// </summary>
public sealed partial class BoardViewManager : BoardSceneComponent<BoardViewManager>, ISlotInputProcessor
{
    public bool DidClickOnSlot => throw new NotImplementedException();

    /// <summary>Takes all input instead of the board while it is set.</summary>
    public IProcessedSlotInputReceiver? OverrideInputReceiver { get; set; }

    public void PrepareForSession(GameSession session) => throw new NotImplementedException();

    public void SetProcessedInputReceiver(IProcessedSlotInputReceiver? receiver) => throw new NotImplementedException();

    public void SetInputEnabled(bool enabled) => throw new NotImplementedException();

    /// <summary>Forgets every press and drag.</summary>
    public void ResetState() => throw new NotImplementedException();

    /// <summary>Shows what takes the taps while a cascade runs.</summary>
    public void SetOverlaySpeedUpTrigger(bool enabled) => throw new NotImplementedException();
}
