using System.Numerics;

namespace Tallbrook.Engine.Text;

public static class AlignmentExtensions
{
    /// <summary>From (0, 0) for the bottom left to (1, 1) for the top right.</summary>
    public static Vector2 ToShare(this Alignment alignment) =>
        new((int)alignment % 3 / 2f, 1f - ((int)alignment / 3 / 2f));
}
