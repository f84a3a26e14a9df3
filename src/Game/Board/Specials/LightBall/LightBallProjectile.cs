/*
 * Flies one coloured spark from a ball to a target along a random bow and shows the hit. Build
 * creates the head, trail and hit particles once, and FireAsync sets colour, material and position
 * anew for each flight, since the object is pooled. FireAsync takes its path from GetSpline, moves
 * along it frame by frame, then hides the head and plays the hit. The trail hangs on the root and
 * not on the head, so it can fade after the arrival; the object must therefore stay alive for a
 * while after FireAsync has ended.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Specials;

/// <summary>A spark that flies from a light ball to one of its targets.</summary>
public sealed class LightBallProjectile : Component
{
    /// <summary>The instances refer to their spark.</summary>
    [BoardPool(capacity: 10)]
    public static readonly PoolTemplate Template = new("light_ball_spark", PrefabPool.NeverReturn, static root =>
    {
        LightBallProjectile spark = root.SceneObject.AddComponent<LightBallProjectile>();
        spark.Build(EngineHost.Current.Assets.Get<LightBallLook>("look/light_ball"));
        root.CustomReference = spark;
    });

    /// <summary>
    /// The longest detour in world units, before GetSpline takes a part of it for the middle node.
    /// </summary>
    private const float MaxDetour = 5f;

    private LightBallLook m_look = null!;
    private SpriteMeshRenderer m_glow = null!;
    private SceneObject m_head = null!;
    private TrailEmitter m_trail = null!;
    private ParticleSystem m_hit = null!;
    /// <summary>
    /// The material that the trail had when built. FireAsync replaces the trail's material, so
    /// without this copy a reused spark would keep the one of its last flight.
    /// </summary>
    private Material? m_plainMaterial;

    public ProjectileMaterialData DefaultMaterial => m_look.DefaultMaterial;

    [PublicAPI]
    public IReadOnlyList<ProjectileMaterialData> ColorList => m_look.ColorList;

    public ProjectileMaterialData GetMaterialData(int chainId)
    {
        // The first entry with the chain wins, so a second one for the same chain has no effect.
        foreach (ProjectileMaterialData data in m_look.ColorList)
        {
            if (data.ChainId.Value == chainId)
                return data;
        }

        return DefaultMaterial;
    }

    /// <summary>Flies in a bow. Ends when the spark has arrived; its trail fades later.</summary>
    /// <returns>The direction in which it came in, or zero if the session has ended.</returns>
    public async Promise<Vector3> FireAsync(GameSession session, Vector3 from, Vector3 to, int chainId, Color color)
    {
        m_trail.Color = m_glow.Color = color;
        // Even the default entry may lack a material; then the plain one is used.
        m_trail.Material = GetMaterialData(chainId).Material ?? m_plainMaterial;
        // The last flight ended with the head hidden.
        m_head.SetActive(true);
        Transform.Position = from;
        using CatmullRom line = GetSpline(session, from, to);
        // With the default of 0.6 seconds a flight takes from about 0.55 to 0.66, so sparks shot
        // at a steady pace don't land in step.
        float duration = m_look.SparkDuration * RandomCache.Next(1f / 1.1f, 1.1f);
        Vector3 direction = Vector3.Zero;
        for (float time = 0f; time < duration;)
        {
            // Time advances before the position is taken, so the last step can pass the end: 0.59
            // + 0.02 of 0.6 gives a ratio of about 1.02. The exact target is set after the loop.
            time += TimeUtility.ClampedDeltaTime;
            Vector3 position = line.Evaluate(JTNativeEaseFunctions.Evaluate(m_look.SparkEase, time / duration), m_look.SparkTension);
            Vector3 way = position - Transform.Position;
            // Normalizing a vector of length zero would give NaN. A last step without movement
            // thus returns zero too, even though the spark has arrived.
            direction = way.Length() > 0.00001f ? Vector3.Normalize(way) : Vector3.Zero;
            Transform.Position = position;
            if (!await session.NextFrameAsync())
                return Vector3.Zero;
        }

        Transform.Position = to;
        m_head.SetActive(false);
        m_hit.Play();
        return direction;
    }

    /// <summary>A bow to one side, drawn anew each time. The caller disposes it.</summary>
    public CatmullRom GetSpline(GameSession session, Vector3 from, Vector3 to)
    {
        float angle = RandomCache.Next(20f, 60f);
        // Turns the straight way by 20 to 60 degrees to either side and stretches it: a distance
        // of 3 gives 4.2, while 5 gives 7 and is cut to MaxDetour below. A zero distance stays
        // zero and never reaches the division.
        Vector3 detour = Vector3.Transform(to - from, Rotations.FromDegrees(RandomCache.NextBool() ? angle : -angle)) * 1.4f;
        if (detour.Length() > MaxDetour)
            detour *= MaxDetour / detour.Length();
        CatmullRom line = new(3, Allocator.Persistent);
        line.AddNode(from);
        // The middle node lies at 40 to 80 percent of the detour, so 2 to 4 units away at the cap,
        // and is clamped to keep the bow on the screen.
        line.AddNode(session.CameraManager.ClampWorldPosInScreen(from + (RandomCache.Next(0.4f, 0.8f) * detour)));
        line.AddNode(to);
        // Needs all nodes, so it comes after the last AddNode and before any Evaluate.
        line.Prepare(m_look.SparkChordality);
        return line;
    }

    private void Build(LightBallLook look)
    {
        m_look = look;
        SceneObject.AddComponent<SortingGroup>(BoardOrder.Spark.ApplyTo);
        m_head = new SceneObject("head", Transform);
        // FireAsync tints this larger sprite; the smaller core above it keeps its own colour.
        m_glow = SpecialPieces.AddSprite("glow", m_head.Transform, look.SparkHead, size: 1.1f, order: 1).SceneObject.GetComponent<SpriteMeshRenderer>()!;
        SpecialPieces.AddSprite("core", m_head.Transform, look.SparkHead, size: 0.6f, order: 2);
        m_hit = ParticleSystem.Add(new SceneObject("hit", Transform), look.SparkHit, sortingOrder: 3);
        m_trail = SpecialPieces.AddTrail(Transform, BoardOrder.SparkTrail, trail =>
        {
            trail.Width = 0.42f;
            trail.Life = 0.22f;
            trail.MinVertexDistance = 0.05f;
            // Tapers to nothing along the trail, 0.21 wide at its middle, while the opacity falls
            // from 0.9 to 0.
            trail.WidthOverLength = Curve.Linear((0f, 1f), (1f, 0f));
            trail.ColorOverLength = new Gradient([], [(0f, 0.9f), (1f, 0f)]);
        });
        m_plainMaterial = m_trail.Material;
    }
}
