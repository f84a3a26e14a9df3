using JetBrains.Annotations;

namespace Tallbrook.Board.Model;

/// <summary>Turns the pointer's ways into gestures on slots.</summary>
[PublicAPI]
public interface ISlotInputProcessor
{
    /// <summary>Whether the pointer is over a slot now.</summary>
    bool DidClickOnSlot { get; }

    void SetProcessedInputReceiver(IProcessedSlotInputReceiver? receiver);
}
