/*
 * Plays particle effects on a headless host and checks them in two ways: by the particle count of
 * the system, and by the vertices that the recording device received for the last picture. Each
 * test adds a system to a new scene object, steps the host by fixed times and then reads the
 * result. The camera made in the constructor gives the device a pass to record, which the helpers
 * expect to be the only one.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests.Particles;

public sealed class ParticleSystemTests : IDisposable
{
    private static readonly Texture s_texture = new("dots", 2, 2, new byte[16]);
    private static readonly Sprite s_sprite = new("dot", s_texture, new Rect(0f, 0f, 2f, 2f));

    private readonly HeadlessHost m_host = new();

    /// <summary>
    /// Field initialisers run before this body, so the host and its world exist when the camera
    /// object is made.
    /// </summary>
    public ParticleSystemTests() => new SceneObject("camera").AddComponent<Camera>();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Bursts_and_rates_emit_in_time_and_the_effect_ends_with_its_last_particle()
    {
        ParticleSystem system = Add(new ParticleEffect
        {
            Duration = 1f,
            StartDelay = 0.5f,
            Lifetime = 0.75f,
            RateOverTime = 20f,
            Bursts = [new ParticleBurst { Time = 0.3f, Count = 5f, Cycles = 2, Interval = 0.3f }],
        });
        system.Play();
        // Emission starts after 0.5 s. The third step has 0.25 s of the rate, 5 particles; the
        // fourth has 10 and the burst at 0.3; the fifth has 15 and both bursts, 25. In the sixth 5
        // more are born and the first 5 die, after which the count falls to nothing.
        Assert.Equal([0, 0, 5, 15, 25, 25, 15, 5, 0], Counts(9));
        Assert.False(system.IsPlaying);

        system.OwnEffect().IsLooping = true;
        system.Play();
        m_host.Step(40, 0.25);
        // The rate keeps 20 × 0.75 = 15 particles alive, and up to two bursts of 5 come on top.
        Assert.InRange(system.Count, 15, 25);
        system.IsEmissionEnabled = false;
        // Three steps last as long as a lifetime, so the last particles are gone. A looping system
        // still counts as playing until it is stopped.
        m_host.Step(3, 0.25);
        Assert.Equal((0, true), (system.Count, system.IsPlaying));
        system.Stop();
        Assert.False(system.IsPlaying);

        int[] Counts(int steps) => [.. Enumerable.Range(0, steps).Select(_ =>
        {
            m_host.Step(1, 0.25);
            return system.Count;
        })];
    }

    [Fact]
    public void A_seed_gives_the_same_picture_in_one_draw()
    {
        ParticleEffect effect = new()
        {
            Speed = MinMaxCurve.Between(1f, 2f),
            Size = MinMaxCurve.Between(0.1f, 0.5f),
            Spin = 90f,
            Gravity = 3f,
            Color = new Gradient([(0f, Color.Black), (1f, Color.White)], []),
            Bursts = [new ParticleBurst { Count = MinMaxCurve.Between(3f, 30f) }],
            Sprites = [s_sprite],
        };
        ParticleSystem system = Add(effect);
        Vertex[] first = Play(7);
        Assert.Equal(first, Play(7));
        Assert.NotEqual(first, Play(8));
        system.Seed = null;
        // Without a seed, two runs differ from one another.
        Assert.NotEqual(Play(null), Play(null));

        Vertex[] Play(int? seed)
        {
            // The system is emptied and stopped before the seed changes, so no particle of the run
            // before gets into the next picture.
            system.Clear();
            system.Stop();
            system.Seed = seed;
            system.Play();
            m_host.Step(10);
            DrawList list = ((RecordingDevice)m_host.Host.Display.Device).Passes.Single().List;
            // A particle is a quad of two triangles, hence six indices, and all of them share one
            // draw call.
            Assert.Equal(6 * system.Count, Assert.Single(list.Calls.ToArray()).IndexCount);
            return list.Vertices.ToArray();
        }
    }

    [Fact]
    public void A_fast_emitter_leaves_an_even_trail_in_the_world()
    {
        ParticleSystem system = Add(new ParticleEffect
        {
            IsInWorldSpace = true,
            IsLooping = true,
            RateOverDistance = 2f,
            Speed = 0f,
            Lifetime = 100f,
            Sprites = [s_sprite],
        });
        system.Play();
        // This step lets the system see its starting place, so that the jump which follows counts
        // as distance travelled.
        m_host.Step();
        system.Transform.Position = new Vector3(2f, 0f, 0f);
        m_host.Step();
        // A scale of zero must not disturb particles that live in the world, nor the trail still
        // being laid.
        system.Transform.LocalScale = Vector3.Zero;
        system.Transform.Position = new Vector3(3f, 0f, 0f);
        m_host.Step();
        // Two particles per unit: the move from 0 to 2 leaves four at steps of 0.5, and the move
        // to 3 adds 2.5 and 3.
        Assert.Equal([0.5f, 1f, 1.5f, 2f, 2.5f, 3f], Centers().Select(c => MathF.Round(c.X, 3)).Order());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Particles_on_demand_take_place_velocity_and_colour_in_the_world(bool isInWorldSpace)
    {
        ParticleSystem system = Add(new ParticleEffect { IsInWorldSpace = isInWorldSpace, Speed = 0f, Sprites = [s_sprite] });
        system.Transform.Position = new Vector3(1f, 1f, 0f);
        system.Transform.LocalRotation = Rotations.FromDegrees(90f);
        // The overrides are given in world coordinates, so the shifted and turned emitter must not
        // change them, whichever space the effect uses.
        system.Emit(2, new ParticleOverrides(new Vector3(-1f, 2f, 0f), new Vector3(0f, 3f, 0f), new Color(0.5f, 0f, 0f), 4));
        m_host.Step(1, 0.25);
        // A velocity of 3 over 0.25 s lifts the particles from 2 to 2.75.
        Assert.All(Centers(), center => Assert.Equal(new Vector3(-1f, 2.75f, 0f), Round(center)));
        Assert.Equal(0.5f, ((RecordingDevice)m_host.Host.Display.Device).Passes.Single().List.Vertices[0].Color.R);
    }

    [Fact]
    public void Children_play_on_objects_of_their_own()
    {
        ParticleBurst[] bursts = [new ParticleBurst { Count = 2f }];
        ParticleEffect child = new() { Name = "ring", Bursts = bursts, Offset = new Vector2(1f, 2f), SortingOrder = 3 };
        ParticleSystem system = Add(new ParticleEffect { Bursts = bursts, Children = [child] });
        ParticleSystem ring = system.Transform.Find("ring")!.SceneObject.GetComponent<ParticleSystem>()!;
        // The child lies at its offset from the parent, and its sorting order adds to the
        // parent's: 10 + 3 = 13.
        Assert.Equal((new Vector3(1f, 2f, 0f), 13), (ring.Transform.Position, ring.SortingOrder));

        system.Play(withChildren: false);
        m_host.Step();
        Assert.Equal((2, 0), (system.Count, ring.Count));
        system.Play();
        m_host.Step();
        // The second call starts the ring, while the parent stays at 2 instead of adding another
        // burst.
        Assert.Equal((2, 2), (system.Count, ring.Count));
        system.Clear();
        Assert.Equal((0, 0), (system.Count, ring.Count));
    }

    [Fact]
    public void A_mesh_is_covered_evenly()
    {
        Mesh mesh = new("two squares");
        // The vertices run up in pairs at x = 0, 3 and 4, so the left rectangle has an area of 3
        // and the right one an area of 1.
        mesh.Vertices.AddRange(from x in new[] { 0f, 3f, 4f } from y in new[] { 0f, 1f } select new Vertex(new Vector3(x, y, 0f), Color.White, default));
        mesh.Indices.AddRange([0, 1, 2, 1, 3, 2, 2, 3, 4, 3, 5, 4]);
        ParticleSystem system = Add(new ParticleEffect { Speed = 0f, Sprites = [s_sprite] });
        system.Seed = 1;
        system.EmitFrom(mesh);
        system.Emit(1000);
        m_host.Step();
        Assert.All(Centers(), c => Assert.True(c is { X: >= 0f and <= 4f, Y: >= 0f and <= 1f }));
        // The right part has a quarter of the area and should get about 250 of 1000 particles.
        // Choosing triangles without regard to their size would put about 500 there.
        Assert.InRange(Centers().Count(c => c.X > 3f), 220, 280);
    }

    [Fact]
    public void A_warm_system_allocates_nothing()
    {
        ParticleSystem system = Add(new ParticleEffect { IsLooping = true, RateOverTime = 500f, Sprites = [s_sprite], SizeOverLife = Curve.EaseInOut(0f, 1f, 1f, 0f) });
        system.Play();
        // These steps let the buffers grow to their working size, so that the measured ones need
        // no more memory.
        m_host.Step(200);
        Assert.Equal(0, Allocation.Of(() => m_host.Step(60)));
    }

    private static ParticleSystem Add(ParticleEffect effect) => ParticleSystem.Add(new SceneObject("effect"), effect, sortingOrder: 10);

    private static Vector3 Round(Vector3 v) => new(MathF.Round(v.X, 3), MathF.Round(v.Y, 3), MathF.Round(v.Z, 3));

    /// <summary>
    /// Four vertices in a row make one particle, and the middle between opposite corners is its
    /// centre, whatever its size or turn.
    /// </summary>
    private IEnumerable<Vector3> Centers() =>
        ((RecordingDevice)m_host.Host.Display.Device).Passes.Single().List.Vertices.ToArray().Chunk(4).Select(quad => (quad[0].Position + quad[2].Position) / 2f);
}
