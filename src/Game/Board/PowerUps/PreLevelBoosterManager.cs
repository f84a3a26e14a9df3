using Tallbrook.Board.Model;

namespace Tallbrook.Board.PowerUps;

/// <summary>Places the special pieces that the player starts a level with. So far he has none.</summary>
public sealed class PreLevelBoosterManager : GameSystem<PreLevelBoosterManager>;
