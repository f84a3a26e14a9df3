using System.Numerics;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>
/// Makes the curved ways of what flies over the screen: they bow to one side by a distance. With the axis (0, 0, -1) a positive
/// distance bows to the left of the way, a negative one to its right.
/// </summary>
public static class PathGenerator
{
    private const float SmallestDistance = 0.00001f;

    /// <summary>The points of a curve that bows to one side, through its middle point or only towards it.</summary>
    public static UList<Vector3> GeneratePath(
        Vector3 start, Vector3 end, float detourDistance, Vector3 crossDir, Allocator allocator, bool useCatmullRom, int sampleCount) =>
        useCatmullRom
            ? GeneratePathCatmullRom(start, end, detourDistance, crossDir, allocator, sampleCount)
            : GeneratePathBezier(start, end, detourDistance, crossDir, allocator, sampleCount);

    /// <summary>Evenly spaced points of a curve that bows by the whole distance.</summary>
    public static UList<Vector3> GeneratePathCatmullRom(
        Vector3 start, Vector3 end, float detourDistance, Vector3 crossDir, Allocator allocator, int sampleCount)
    {
        using UList<Vector3> points = new([start, GetMiddle(start, end, detourDistance, crossDir, 0.5f), end], Allocator.Temp);
        return CatmullRom.GenerateSamples(points, sampleCount, allocator, closed: false, SampleDistributionMode.DistanceBased, tension: 0f);
    }

    /// <summary>The points of a curve that bows to one side.</summary>
    /// <param name="detourDistance">How far it bows.</param>
    /// <param name="crossDir">The axis around which it bows.</param>
    /// <param name="midPoint">Where it bows most, from 0 at the end to 1 at the start.</param>
    public static UList<Vector3> GeneratePathBezier(
        Vector3 start, Vector3 end, float detourDistance, Vector3 crossDir, Allocator allocator, int sampleCount, float midPoint = 0.5f) =>
        Bezier.GenerateSamples([start, GetMiddle(start, end, detourDistance, crossDir, midPoint), end], sampleCount, allocator);

    /// <param name="startDetour">Where it heads for at first.</param>
    /// <inheritdoc cref="GeneratePathBezier(Vector3, Vector3, float, Vector3, Allocator, int, float)"/>
    public static UList<Vector3> GeneratePathBezier(
        Vector3 start,
        Vector3 startDetour,
        Vector3 end,
        float detourDistance,
        Vector3 crossDir,
        Allocator allocator,
        int sampleCount,
        float midPoint = 0.5f) =>
        Bezier.GenerateSamples([start, startDetour, GetMiddle(startDetour, end, detourDistance, crossDir, midPoint), end], sampleCount, allocator);

    /// <summary>The same curve for tweens that need no samples.</summary>
    /// <inheritdoc cref="GeneratePathBezier(Vector3, Vector3, float, Vector3, Allocator, int, float)"/>
    public static SimpleTweenPathData GeneratePathBezierArray(
        Vector3 start, Vector3 end, float detourDistance, Vector3 crossDir, float midPoint = 0.5f) =>
        new(start, GetMiddle(start, end, detourDistance, crossDir, midPoint), end);

    private static Vector3 GetMiddle(Vector3 start, Vector3 end, float detourDistance, Vector3 crossDir, float midPoint)
    {
        Vector3 way = start - end;
        float distance = way.Length();
        Vector3 direction = distance > SmallestDistance ? way / distance : Vector3.Zero;
        return end + (way * midPoint) + (Vector3.Cross(crossDir, direction) * detourDistance);
    }
}
