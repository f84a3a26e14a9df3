using Tallbrook.Board.Model;

namespace Tallbrook.LiveOps;

/// <summary>Counts what the player collects in a level for the collecting event. So far there is no such event.</summary>
public sealed class ZivavavManager : GameSystem<ZivavavManager>;
