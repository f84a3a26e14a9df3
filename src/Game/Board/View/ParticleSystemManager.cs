using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>Plays the board's effects.</summary>
public sealed class ParticleSystemManager : GameSystem<ParticleSystemManager>
{
    /// <param name="withChildren">Whether the parts of the effect play too.</param>
    /// <param name="seed">-1 for any.</param>
    /// <returns>Whether there is such an effect.</returns>
    public bool TryPlaySystemAt(int id, Vector3 position, bool withChildren = true, int seed = -1, Color? color = null) =>
        throw new NotImplementedException();
}
