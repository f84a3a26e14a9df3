using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Particles;

/// <summary>
/// Plays a particle effect at the place of its object. The effect's children play on objects below; what is called
/// "with children" reaches every particle system below this one.
/// </summary>
[ExecutionOrder(10000)] // After whatever moves emitters in its late update.
public sealed class ParticleSystem : Renderer, IPictured
{
    public static readonly Material DefaultMaterial = new(Shaders.Sprite, "Particles");
    public static readonly Material AdditiveMaterial = MakeAdditive();

    private static readonly ParticleEffect s_noEffect = new();

    private readonly ParticleSimulation m_simulation = new(s_noEffect);
    private bool m_ownsEffect;

    /// <summary>Shared with all systems that play it; setting it brings the material that it asks for.</summary>
    public ParticleEffect Effect
    {
        get => m_simulation.Effect;
        set
        {
            m_simulation.Effect = value;
            m_ownsEffect = false;
            Material = value.IsAdditive ? AdditiveMaterial : DefaultMaterial;
        }
    }

    public bool PlaysWhenEnabled { get; set; }

    /// <inheritdoc cref="ParticleSimulation.Seed"/>
    public int? Seed { get => m_simulation.Seed; set => m_simulation.Seed = value; }

    /// <inheritdoc cref="ParticleSimulation.Count"/>
    public int Count => m_simulation.Count;

    /// <inheritdoc cref="ParticleSimulation.IsPlaying"/>
    public bool IsPlaying => m_simulation.IsPlaying;

    /// <inheritdoc cref="ParticleSimulation.IsEmissionEnabled"/>
    public bool IsEmissionEnabled { get => m_simulation.IsEmissionEnabled; set => m_simulation.IsEmissionEnabled = value; }

    /// <inheritdoc cref="ParticleSimulation.RateOverTimeFactor"/>
    public float RateOverTimeFactor { get => m_simulation.RateOverTimeFactor; set => m_simulation.RateOverTimeFactor = value; }

    /// <inheritdoc cref="ParticleSimulation.RateOverDistanceFactor"/>
    public float RateOverDistanceFactor { get => m_simulation.RateOverDistanceFactor; set => m_simulation.RateOverDistanceFactor = value; }

    /// <summary>In the space in which the particles live, which may be the world's.</summary>
    public override Bounds LocalBounds => m_simulation.Bounds;

    public override Bounds Bounds => m_simulation.Bounds.Transform(ParticlesToWorld);

    private Matrix4x4 ParticlesToWorld => Effect.IsInWorldSpace ? Matrix4x4.Identity : Transform.LocalToWorld;

    /// <summary>Puts the effect on the object and its children on new objects below it.</summary>
    public static ParticleSystem Add(SceneObject target, ParticleEffect effect, int sortingLayer = 0, int sortingOrder = 0)
    {
        ParticleSystem system = target.AddComponent<ParticleSystem>(s =>
        {
            s.Effect = effect;
            s.SortingLayer = sortingLayer;
            s.SortingOrder = sortingOrder;
        });
        foreach (ParticleEffect child in effect.Children)
        {
            SceneObject childObject = new(child.Name, target.Transform);
            childObject.Transform.LocalPosition = new Vector3(child.Offset, 0f);
            childObject.Transform.LocalRotation = Rotations.FromDegrees(child.Angle);
            Add(childObject, child, sortingLayer, sortingOrder + child.SortingOrder);
        }

        return system;
    }

    /// <summary>This system's own copy of the effect, made at the first call, to be changed at will.</summary>
    public ParticleEffect OwnEffect()
    {
        if (!m_ownsEffect)
            m_simulation.Effect = (ParticleEffect)Effect.Clone();
        m_ownsEffect = true;
        return Effect;
    }

    /// <inheritdoc cref="ParticleSimulation.EmitFrom"/>
    public void EmitFrom(Mesh? mesh) => m_simulation.EmitFrom(mesh);

    /// <inheritdoc cref="ParticleSimulation.Play"/>
    public void Play(bool withChildren = true) => ForEach(withChildren, static s => s.m_simulation.Play());

    /// <inheritdoc cref="ParticleSimulation.Stop"/>
    public void Stop(bool withChildren = true) => ForEach(withChildren, static s => s.m_simulation.Stop());

    public void Clear(bool withChildren = true) => ForEach(withChildren, static s => s.m_simulation.Clear());

    /// <summary>Emits at once, whether the effect plays or not.</summary>
    public void Emit(int count, in ParticleOverrides overrides = default)
    {
        ParticleOverrides own = overrides;
        if (!Effect.IsInWorldSpace)
        {
            own = own with
            {
                Position = own.Position is { } position ? Transform.ToLocalPoint(position) : null,
                Velocity = own.Velocity is { } velocity ? Transform.ToLocalPoint(Transform.Position + velocity) : null,
            };
        }

        m_simulation.Emit(count, own, Transform.LocalToWorld);
    }

    /// <summary>Lets time pass for this system alone, on top of the frame's.</summary>
    public void Simulate(float seconds) => m_simulation.Advance(seconds, Transform.LocalToWorld);

    /// <summary>Paints it as a part of a canvas, with the fade and the clip of that place.</summary>
    internal void PaintIn(Painter painter, in PaintState place) => m_simulation.Paint(
        painter, new PaintState(Effect.IsAdditive ? AdditiveMaterial : DefaultMaterial, ParticlesToWorld, place.Tint, Clip: place.Clip));

    protected override void OnEnabled()
    {
        if (PlaysWhenEnabled)
            m_simulation.Play();
    }

    protected override void OnDisabled()
    {
        m_simulation.Stop();
        m_simulation.Clear();
    }

    protected override void OnLateUpdate() => Simulate(EngineHost.Current.Clock.DeltaTime);

    Texture? IPictured.Picture => Effect.Sprites.Length > 0 ? Effect.Sprites[0].Texture : null;

    protected internal override void Paint(Painter painter, int materialIndex) =>
        m_simulation.Paint(painter, new PaintState(Materials[materialIndex], ParticlesToWorld, Color.White, Properties: PropertyBlock));

    private static Material MakeAdditive()
    {
        Material material = new(Shaders.Sprite, "Additive particles");
        material.Set(ShaderProperty.BlendDestination, (float)BlendFactor.One);
        return material;
    }

    private void ForEach(bool withChildren, Action<ParticleSystem> action)
    {
        action(this);
        if (withChildren)
            ForEachBelow(Transform, action);
    }

    private static void ForEachBelow(Transform node, Action<ParticleSystem> action)
    {
        for (int i = 0; i < node.Children.Count; i++)
        {
            Transform child = node.Children[i];
            if (child.SceneObject.GetComponent<ParticleSystem>() is { } system)
                action(system);
            ForEachBelow(child, action);
        }
    }
}
