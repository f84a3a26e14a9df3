using System.Numerics;

namespace Tallbrook.Framework.Render;

/// <summary>Where the head of a trail was.</summary>
/// <param name="Time">By the clock of the trail.</param>
internal readonly record struct TrailSample(Vector3 Position, float Time);
