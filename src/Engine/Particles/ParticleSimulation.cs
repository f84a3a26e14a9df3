using System.Buffers;
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Particles;

/// <summary>
/// The particles of one emitter, moved on the CPU. It knows nothing of scenes: its owner says where the emitter is and
/// how much time passes. The same seed and the same steps give the same picture.
/// </summary>
public sealed class ParticleSimulation(ParticleEffect effect)
{
    private const float LongestStep = 1f / 30f;

    /// <summary>Holds the picture of one simulation at a time, on its way to the painter.</summary>
    private static readonly QuadMesh s_quads = new();

    /// <summary>Borrowed while there are any: most effects of a game are idle most of the time.</summary>
    private Particle[] m_particles = [];
    private MeshArea? m_area;
    private uint m_nextSeed = (uint)Chance.Shared.Next();

    /// <summary>Seconds since the start of the round, negative during the delay before the first one.</summary>
    private float m_time;
    private bool m_isEmitting;
    private float m_dueOverTime;
    private float m_dueOverDistance;

    private Matrix4x4 m_emitter = Matrix4x4.Identity;

    /// <summary>What the emitter covers in the current step, of which the step takes so many seconds.</summary>
    private Vector3 m_way;
    private float m_stepSeconds;
    private bool m_isPlaced;

    public ParticleEffect Effect { get; set; } = effect;

    /// <summary>Makes every play look the same; without it each one takes a new seed.</summary>
    public int? Seed
    {
        get;
        set
        {
            field = value;
            Reseed();
        }
    }

    public int Count { get; private set; }

    /// <summary>Whether particles are live or still to come.</summary>
    public bool IsPlaying => m_isEmitting || Count > 0;

    /// <summary>Switches the effect's own emission; live particles and emission on demand go on.</summary>
    public bool IsEmissionEnabled { get; set; } = true;

    public float RateOverTimeFactor { get; set; } = 1f;

    public float RateOverDistanceFactor { get; set; } = 1f;

    /// <summary>Around all particles, in the space in which they live.</summary>
    public Bounds Bounds { get; private set; }

    /// <summary>Emits from the area of the mesh, as it is now, in all directions; null goes back to the effect's shape.</summary>
    public void EmitFrom(Mesh? mesh) => m_area = mesh is null ? null : new MeshArea(mesh);

    /// <summary>Starts the effect's time, unless it is running already.</summary>
    public void Play()
    {
        if (m_isEmitting)
            return;
        Reseed();
        m_time = -Effect.StartDelay.Evaluate(0f, NextRandom());
        m_isEmitting = true;
        m_dueOverTime = 0f;
        m_dueOverDistance = 0f;
        m_isPlaced = false;
    }

    /// <summary>Emits no more; live particles finish.</summary>
    public void Stop() => m_isEmitting = false;

    public void Clear() => Count = 0;

    /// <param name="overrides">Their place and velocity are in the space of the particles.</param>
    public void Emit(int count, in ParticleOverrides overrides, in Matrix4x4 emitter)
    {
        m_emitter = emitter;
        for (int i = 0; i < count; i++)
            Spawn(overrides.Seed is { } seed ? (uint)(seed + i) : m_nextSeed++, 0f, i, count, overrides);
    }

    /// <param name="emitter">Where the emitter stands at the end of the time.</param>
    public void Advance(float seconds, in Matrix4x4 emitter)
    {
        if (!IsPlaying)
            return;
        bool isPrewarming = !m_isPlaced && m_isEmitting && Effect.IsLooping && Effect.IsPrewarmed;
        m_way = m_isPlaced ? emitter.Translation - m_emitter.Translation : Vector3.Zero;
        m_emitter = emitter;
        m_isPlaced = true;
        if (isPrewarming)
        {
            for (float left = Effect.Duration; left > 0f; left -= LongestStep)
                Step(Math.Min(left, LongestStep));
        }

        Step(seconds);
    }

    /// <summary>Hands the particles to the painter.</summary>
    /// <param name="state">Its texture is replaced by that of the sprites.</param>
    public void Paint(Painter painter, in PaintState state)
    {
        Sprite[] sprites = Effect.Sprites;
        if (sprites.Length == 0)
            return;
        Texture? texture = null;
        foreach (ref readonly Particle particle in m_particles.AsSpan(0, Count))
        {
            float life = Math.Min(particle.Age / particle.Lifetime, 1f);
            int index = Effect.IsAnimated ? (int)(life * sprites.Length) : particle.Sprite;
            Sprite sprite = sprites[Math.Min(index, sprites.Length - 1)];
            if (sprite.Texture is null)
                continue;
            if (sprite.Texture != texture)
            {
                Flush(painter, state, texture);
                texture = sprite.Texture;
            }

            AddQuad(particle, life, sprite);
        }

        Flush(painter, state, texture);
    }

    private static void Flush(Painter painter, in PaintState state, Texture? texture)
    {
        if (texture is not null)
            s_quads.Paint(painter, state with { Texture = texture });
        s_quads.Clear();
    }

    private void AddQuad(in Particle particle, float life, Sprite sprite)
    {
        Color color = particle.Color * Effect.ColorOverLife.Evaluate(life);
        Vector2 scale = new(particle.Size * Effect.SizeOverLife.Evaluate(life, particle.Blend) / Math.Max(sprite.Size.X, sprite.Size.Y));
        float rotation = float.DegreesToRadians(particle.Rotation);
        if (Effect.FacesFlight)
        {
            Vector2 flight = new(particle.Velocity.X, particle.Velocity.Y);
            rotation += MathF.Atan2(-flight.X, flight.Y);
            scale.Y += flight.Length() * Effect.Stretch / sprite.Size.Y;
        }

        (float sin, float cos) = MathF.SinCos(rotation);
        Vector3 right = new(cos * scale.X, sin * scale.X, 0f);
        Vector3 up = new(-sin * scale.Y, cos * scale.Y, 0f);
        Vertex low = sprite.Vertices[0];
        Vertex high = sprite.Vertices[^1];
        Vector3 bottom = particle.Position + (up * low.Position.Y);
        Vector3 top = particle.Position + (up * high.Position.Y);
        Span<Vertex> quad = s_quads.Add();
        quad[0] = new Vertex(bottom + (right * low.Position.X), color, low.Uv);
        quad[1] = new Vertex(top + (right * low.Position.X), color, new Vector2(low.Uv.X, high.Uv.Y));
        quad[2] = new Vertex(top + (right * high.Position.X), color, high.Uv);
        quad[3] = new Vertex(bottom + (right * high.Position.X), color, new Vector2(high.Uv.X, low.Uv.Y));
    }

    private void Step(float seconds)
    {
        m_stepSeconds = seconds;
        MoveAll(seconds);
        for (float left = seconds; left > 0f && m_isEmitting;)
        {
            float duration = Math.Max(Effect.Duration, 0.01f);
            float span = Math.Min(left, duration - m_time);
            left -= span;
            if (IsEmissionEnabled && m_time + span > 0f)
                EmitBetween(Math.Max(m_time, 0f), m_time + span, left);
            m_time += span;
            if (m_time < duration)
                continue;
            m_time = 0f;
            m_isEmitting = Effect.IsLooping;
        }
    }

    /// <summary>Moves the particles and closes the gaps that dead ones leave, so that the drawing order stays.</summary>
    private void MoveAll(float seconds)
    {
        int kept = 0;
        Vector3 min = new(float.PositiveInfinity);
        Vector3 max = new(float.NegativeInfinity);
        float reach = 0f;
        float largestGrowth = Effect.SizeOverLife.Max;
        Span<Particle> particles = m_particles.AsSpan(0, Count);
        for (int i = 0; i < particles.Length; i++)
        {
            ref Particle particle = ref particles[i];
            Move(ref particle, seconds);
            if (particle.Age >= particle.Lifetime)
                continue;
            min = Vector3.Min(min, particle.Position);
            max = Vector3.Max(max, particle.Position);
            reach = Math.Max(reach, (particle.Size * largestGrowth) + (Effect.Stretch > 0f ? particle.Velocity.Length() * Effect.Stretch : 0f));
            if (kept != i)
                particles[kept] = particle;
            kept++;
        }

        Count = kept;
        if (!IsPlaying)
            Borrow(0);
        Bounds = kept == 0 ? default : new Bounds(min - new Vector3(reach), max + new Vector3(reach));
    }

    /// <summary>Takes the live particles along.</summary>
    private void Borrow(int capacity)
    {
        Particle[] old = m_particles;
        m_particles = capacity == 0 ? [] : ArrayPool<Particle>.Shared.Rent(capacity);
        old.AsSpan(0, Count).CopyTo(m_particles);
        if (old.Length > 0)
            ArrayPool<Particle>.Shared.Return(old);
    }

    private void Move(ref Particle particle, float seconds)
    {
        float life = particle.Age / particle.Lifetime;
        float blend = particle.Blend;
        Vector3 velocity = particle.Velocity;
        particle.Velocity = (velocity - new Vector3(0f, Effect.Gravity * seconds, 0f)) * MathF.Exp(-Effect.Drag * seconds);
        Vector3 drift = new(Effect.DriftX.Evaluate(life, blend), Effect.DriftY.Evaluate(life, blend), 0f);
        particle.Position += (((velocity + particle.Velocity) / 2f) + drift) * seconds;
        particle.Rotation += Effect.Spin.Evaluate(life, blend) * seconds;
        particle.Age += seconds;
    }

    /// <summary>Emits what is due in a stretch of the round.</summary>
    /// <param name="rest">Seconds from the end of the stretch to that of the step.</param>
    private void EmitBetween(float from, float to, float rest)
    {
        float share = from / Effect.Duration;
        foreach (ParticleBurst burst in Effect.Bursts)
        {
            for (int cycle = 0; cycle < burst.Cycles; cycle++)
            {
                float time = burst.Time + (cycle * burst.Interval);
                if (time < from || time >= to)
                    continue;
                int count = (int)MathF.Round(burst.Count.Evaluate(share, NextRandom()));
                for (int i = 0; i < count; i++)
                    Spawn(m_nextSeed++, to - time + rest, i, count, default);
            }
        }

        float span = to - from;
        EmitEvenly(ref m_dueOverTime, Effect.RateOverTime.Evaluate(share, NextRandom()) * RateOverTimeFactor * span, span, rest);
        float way = m_way.Length() * span / m_stepSeconds;
        EmitEvenly(ref m_dueOverDistance, Effect.RateOverDistance.Evaluate(share, NextRandom()) * RateOverDistanceFactor * way, span, rest);
    }

    /// <param name="due">Particles, mostly a part of one, that earlier stretches left over.</param>
    private void EmitEvenly(ref float due, float count, float span, float rest)
    {
        due += count;
        while (due >= 1f)
        {
            due -= 1f;
            Spawn(m_nextSeed++, (due / count * span) + rest, 0, 1, default);
        }
    }

    /// <param name="age">Seconds since the particle was due; it has moved on since then.</param>
    /// <param name="index">Place in the burst, whose particles share the directions evenly among them.</param>
    private void Spawn(uint seed, float age, int index, int burstCount, in ParticleOverrides overrides)
    {
        if (Count >= Effect.MaxCount)
            return;
        if (Count == m_particles.Length)
            Borrow(Math.Max(16, 2 * Count));

        ParticleRandom random = new(seed);
        float share = Math.Clamp(m_time / Effect.Duration, 0f, 1f);
        float shapeShare = (index + random.Next()) / burstCount;
        (Vector2 place, Vector2 direction) = m_area is null
            ? Effect.Shape.Pick(shapeShare, ref random)
            : (m_area.Pick(ref random), ParticleShape.DirectionAt(shapeShare, 360f));
        ref Particle particle = ref m_particles[Count++];
        particle = new Particle
        {
            Position = new Vector3(place, 0f),
            Velocity = new Vector3(direction * Effect.Speed.Evaluate(share, random.Next()), 0f),
            Lifetime = Math.Max(Effect.Lifetime.Evaluate(share, random.Next()), 0.001f),
            Size = Effect.Size.Evaluate(share, random.Next()),
            Rotation = Effect.Rotation.Evaluate(share, random.Next()),
            Color = overrides.Color ?? Effect.Color.Evaluate(random.Next()),
            Sprite = (int)(random.Next() * Effect.Sprites.Length),
            Blend = random.Next(),
        };

        Vector3 origin = Vector3.Zero;
        if (Effect.IsInWorldSpace)
        {
            particle.Position = Vector3.TransformNormal(particle.Position, m_emitter);
            particle.Velocity = Vector3.TransformNormal(particle.Velocity, m_emitter);
            particle.Size *= new Vector3(m_emitter.M11, m_emitter.M12, m_emitter.M13).Length();
            particle.Rotation += float.RadiansToDegrees(MathF.Atan2(m_emitter.M12, m_emitter.M11));
            origin = m_emitter.Translation - (age > 0f ? m_way * (age / m_stepSeconds) : Vector3.Zero);
        }

        particle.Position += overrides.Position ?? origin;
        particle.Velocity = overrides.Velocity ?? particle.Velocity;
        Bounds = Count == 1 ? new Bounds(particle.Position, particle.Position) : Bounds.Include(new Bounds(particle.Position, particle.Position));
        Move(ref particle, age);
    }

    private void Reseed() => m_nextSeed = (uint)(Seed ?? Chance.Shared.Next());

    private float NextRandom() => new ParticleRandom(m_nextSeed++).Next();
}
