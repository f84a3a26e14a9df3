using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>
/// Darkens all but a round hole, then lets the hole grow behind a ring until it has gone. Its owner gives it the two renderers
/// before anything else.
/// </summary>
public sealed class RainbowFocusController : DataAsset
{
    private static readonly int s_center = ShaderProperty.Id("_Center");
    private static readonly int s_radius = ShaderProperty.Id("_Radius");
    private static readonly int s_maskColor = ShaderProperty.Id("_MaskColor");
    private static readonly int s_halfThickness = ShaderProperty.Id("_HalfThickness");

    private Renderer m_maskRenderer = null!;
    private Renderer m_explosionRenderer = null!;
    private PropertyBlock m_mpbMask = null!;
    private PropertyBlock m_mpbExplosion = null!;

    [Designer]
    public Color MaskColor { get; set; }

    [Designer(Min = 0)]
    public float MaskFadeDuration { get; set; } = 0.3f;

    [Designer(Min = 0)]
    public float ExplosionHalfThickness { get; set; } = 0.5f;

    [Designer(Min = 0)]
    public float ExplosionThicknessExpandDuration { get; set; } = 0.15f;

    /// <summary>Of the growth, in seconds.</summary>
    [Designer(Min = 0)]
    public float Duration { get; set; } = 1.35f;

    /// <summary>The first and the last radius of the hole, in world units.</summary>
    [Designer]
    public Vector2 MinMaxRadius { get; set; }

    public void Initialize(Renderer maskRenderer, Renderer explosionRenderer)
    {
        (m_maskRenderer, m_explosionRenderer) = (maskRenderer, explosionRenderer);
        maskRenderer.PropertyBlock = m_mpbMask = new PropertyBlock();
        explosionRenderer.PropertyBlock = m_mpbExplosion = new PropertyBlock();
    }

    public void SetToIdle()
    {
        SetRadius(MinMaxRadius.X);
        m_mpbExplosion.Set(s_halfThickness, 0f);
        m_maskRenderer.Enabled = m_explosionRenderer.Enabled = false;
    }

    /// <summary>Fades the dark in around a point of the world.</summary>
    public async Promise Prepare(Vector2 center)
    {
        m_mpbExplosion.Set(s_center, new Vector4(center, 0f, 0f));
        m_mpbMask.Set(s_center, new Vector4(center, 0f, 0f));
        m_mpbMask.Set(s_maskColor, MaskColor.WithAlpha(0f));
        SetRadius(MinMaxRadius.X);
        m_maskRenderer.Enabled = true;
        for (float elapsed = 0f; elapsed < MaskFadeDuration;)
        {
            m_mpbMask.Set(s_maskColor, MaskColor.WithAlpha(MaskColor.A * elapsed / MaskFadeDuration));
            elapsed += EngineHost.Current.Clock.DeltaTime;
            await Promise.WaitFrames(1);
        }
    }

    /// <summary>Opens the dark from where it was prepared, and ends idle.</summary>
    public async Promise Play()
    {
        m_explosionRenderer.Enabled = true;
        for (float elapsed = 0f; elapsed < Duration;)
        {
            SetRadius(float.Lerp(MinMaxRadius.X, MinMaxRadius.Y, elapsed / Duration));
            if (elapsed < ExplosionThicknessExpandDuration)
                m_mpbExplosion.Set(s_halfThickness, ExplosionHalfThickness * elapsed / ExplosionThicknessExpandDuration);
            elapsed += EngineHost.Current.Clock.DeltaTime;
            await Promise.WaitFrames(1);
        }

        SetToIdle();
    }

    private void SetRadius(float radius)
    {
        m_mpbMask.Set(s_radius, radius);
        m_mpbExplosion.Set(s_radius, radius);
    }
}
