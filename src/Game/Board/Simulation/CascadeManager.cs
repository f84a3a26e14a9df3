using Tallbrook.Board.Model;

namespace Tallbrook.Board.Simulation;

/// <summary>Tells when everything that a move set off has ended.</summary>
public sealed class CascadeManager : GameSystem<CascadeManager>;
