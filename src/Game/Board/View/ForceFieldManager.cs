using System.Numerics;
using Tallbrook.Board.Model;

namespace Tallbrook.Board.View;

/// <summary>Lets items sway with what happens near them. So far they stand firm.</summary>
public sealed class ForceFieldManager : GameSystem<ForceFieldManager>
{
    /// <summary>A wave that runs outwards.</summary>
    /// <param name="origin">In slots.</param>
    /// <param name="speed">In slots a second.</param>
    public void Ripple(Vector3 origin, float length, float strength, float speed, float fadeOutDistance, float fadeOutThresholdPercent)
    {
    }
}
