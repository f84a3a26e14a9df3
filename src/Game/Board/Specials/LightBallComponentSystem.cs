using Tallbrook.Board.Model;

namespace Tallbrook.Board.Specials;

/// <summary>Fires light balls. So far there are none.</summary>
public sealed class LightBallComponentSystem : GameSystem<LightBallComponentSystem>;
