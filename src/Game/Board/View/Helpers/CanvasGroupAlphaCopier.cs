using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Board.View;

/// <summary>Keeps particles as faint as a part of the UI.</summary>
public sealed class CanvasGroupAlphaCopier : Component
{
    public ParticleSystem TargetParticleSystem { get; set; } = null!;

    public CanvasGroup SourceCanvasGroup { get; set; } = null!;

    /// <summary>Nothing is seen while it is disabled.</summary>
    public Canvas SourceCanvas { get; set; } = null!;

    /// <summary>Its alpha takes no part.</summary>
    public Color BaseColor { get; set; } = Color.White;

    protected override void OnUpdate() => (TargetParticleSystem.PropertyBlock ??= new PropertyBlock())
        .Set(ShaderProperty.BaseColor, BaseColor.WithAlpha(SourceCanvas.Enabled ? SourceCanvasGroup.Alpha : 0f));
}
