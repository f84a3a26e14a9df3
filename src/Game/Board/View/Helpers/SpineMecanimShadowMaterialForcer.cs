using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>Gives a puppet a shadow while its animation lifts it off the board.</summary>
public sealed class SpineMecanimShadowMaterialForcer : Component
{
    private const float LiftedDepth = -0.00001f;

    public Renderer Renderer { get; set; } = null!;

    public Material? ShadowMaterial { get; set; }

    protected override void OnLateUpdate()
    {
        if (Transform.Position.Z > LiftedDepth)
            MaterialUtility.RemoveShadow(Renderer, ShadowMaterial);
        else
            MaterialUtility.AddShadow(Renderer, ShadowMaterial);
    }
}
