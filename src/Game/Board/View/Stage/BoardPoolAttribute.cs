using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Gives the <see cref="PoolTemplate"/> in a public static field a pool in the board's scene, and lets data name it.</summary>
/// <param name="capacity">Instances that are made beforehand and kept between levels.</param>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class BoardPoolAttribute(int capacity) : Attribute
{
    public int Capacity => capacity;
}
