using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>A particle effect that is drawn at its place in a canvas, and fades and is cut with what surrounds it.</summary>
public sealed class ParticleImage : UiGraphic
{
    private readonly List<ParticleSystem> m_systems = [];

    public ParticleImage()
        : base(ParticleSystem.DefaultMaterial) => IsPointerTarget = false;

    public override QuadMesh Mesh { get; } = new();

    public ParticleSystem System => m_systems[0];

    protected override Texture? Texture => Texture.White;

    /// <param name="scale">At 1, a unit of the effect is as large as one of a sprite.</param>
    public static ParticleImage Add(SceneObject target, ParticleEffect effect, float scale = 1f)
    {
        SceneObject emitter = new(effect.Name, target.Transform);
        emitter.Transform.LocalScale = new Vector3(scale * UiImage.UnitsPerWorldUnit);
        ParticleSystem.Add(emitter, effect);
        ParticleImage image = target.AddComponent<ParticleImage>(i => emitter.GetComponentsInChildren(i.m_systems, includeInactive: true));

        // Without a material the cameras leave them to the canvas.
        foreach (ParticleSystem system in image.m_systems)
            system.Material = null;
        return image;
    }

    public void Play() => System.Play();

    public void Stop() => System.Stop();

    public void Clear() => System.Clear();

    protected override void BuildMesh()
    {
    }

    protected override void PaintMesh(Painter painter, in PaintState state)
    {
        foreach (ParticleSystem system in m_systems)
            system.PaintIn(painter, state);
    }
}
