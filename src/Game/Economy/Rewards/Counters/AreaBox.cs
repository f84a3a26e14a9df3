using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>Offsets around a point, in world units.</summary>
[Designer]
public record struct AreaBox(float MinX, float MaxX, float MinY, float MaxY)
{
    /// <summary>Moves the position by an offset from somewhere in the box.</summary>
    public readonly void GetRandomPosition2D(ref Vector3 pos) =>
        pos += new Vector3(float.Lerp(MinX, MaxX, RandomCache.Next()), float.Lerp(MinY, MaxY, RandomCache.Next()), 0f);

    [PublicAPI]
    public readonly Rect GetRect() => new(new Vector2(MinX, MinY), new Vector2(MaxX - MinX, MaxY - MinY));
}
