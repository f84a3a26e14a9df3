using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>Lends the renderers that the board's pictures are drawn with. Each can squash and stretch if it is switched on.</summary>
public sealed class SpriteRendererPool : RendererPool<SpriteRendererPool, SpriteMeshRenderer>, ISpriteRendererPool
{
    private const int SmallestGrowth = 4;

    private protected override string Description => "Sprite renderer";

    /// <summary>Lets the renderers outlive the pool's object.</summary>
    [PublicAPI]
    public void UnparentChildren()
    {
        foreach (Transform child in Transform.Children.ToArray())
            child.SetParent(null);
    }

    private protected override SpriteMeshRenderer Create(SceneObject owner)
    {
        owner.AddComponent<SquashAndStretch>(s =>
        {
            // A swapped item is to lean into its way, not to turn to rubber.
            s.VelocityEnergyMultiplier = 0.05f;
            s.MaxEnergy = 0.2f;
            // Stiff enough to lean while it moves rather than afterwards.
            s.VelocitySharpness = 40f;
            s.Stiffness = 350f;
            s.MatrixForce = 450f;
            s.Damping = 16f;
            s.Enabled = false;
        });
        return owner.AddComponent<SpriteMeshRenderer>();
    }

    private protected override void Reset(SpriteMeshRenderer renderer)
    {
        renderer.SquashAndStretchComponent!.Enabled = false;
        renderer.SceneObject.Layer = 0;
        renderer.Enabled = true;
        renderer.Sprite = null;
        renderer.Color = Color.White;
        renderer.SetMaskMode(MaskMode.None, default);
        renderer.OverrideMaterial = null;
        renderer.OverrideMesh = null;
        renderer.TemplateMaterial = null;
        renderer.BlendType = BlendType.AlphaBlend;
        renderer.AdditionalTransform = Matrix4x4.Identity;
        renderer.Transform.SetParent(Transform, keepWorldPlace: false);
        renderer.Transform.LocalPosition = Vector3.Zero;
        renderer.Transform.LocalRotation = Quaternion.Identity;
        renderer.Transform.LocalScale = Vector3.One;
    }

    private protected override void Grow()
    {
        int growth = Math.Max(Capacity / 32, SmallestGrowth);
        Capacity += growth;
        EngineLog.Error($"{Description} pool will be empty, resizing to capacity: {Capacity}", this);
        Add(growth);
    }
}
