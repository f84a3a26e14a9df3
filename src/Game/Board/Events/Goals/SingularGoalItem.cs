using Tallbrook.Board.Simulation;

namespace Tallbrook.Board.Events;

/// <summary>A goal item that has gone from the board and is still to be counted.</summary>
/// <param name="DestroyerId"><see cref="BombDamageDealer.DestroyerId"/> for the damage of blasts: such items fly together.</param>
public readonly record struct SingularGoalItem(int ChainId, int TemplateId, int SlotIndex, int DestroyerId);
