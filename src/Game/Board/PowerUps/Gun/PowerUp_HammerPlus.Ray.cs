/*
 * Draws the gun's shot and deals its damage. ShootAsync starts PlayFireGlow and FireAsync together
 * without awaiting them; both wait for the same share of the action and grow for the same time
 * with the same ease, so glow and line keep in step. FireAsync then hides the line, plays the
 * particles and hits the range. OnPrepared must have run before, as it fetches the scene objects
 * that the shots of a session share.
 */
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.PowerUps;

/// <content>The shot.</content>
public sealed partial class PowerUp_HammerPlus
{
    // Shares of the gun's action.
    private const float RayStart = 0.68f;
    /// <summary>
    /// In an action of 2 seconds the ray starts at 1.36 and arrives at 1.5; the glow holds until
    /// 1.9 and is gone at 2.6, after the action itself.
    /// </summary>
    private const float RayGrowth = 0.07f;
    private const float GlowHold = 0.2f;
    private const float GlowFade = 0.35f;

    private const float GlowWidth = 0.25f;
    private const float GlowLengthPerCell = 0.035f;
    private const float RippleSecondsPerCell = 0.025f;
    private const float FirstWidthSample = 0.001f;

    private ParticleSystem[] m_slotDestroyParticles = [];
    /// <summary>
    /// One object of the scene, switched on and off for each shot.
    /// </summary>
    private LineRenderer m_lineRenderer = null!;

    /// <summary>The effect of a hit cell.</summary>
    [Designer]
    public AssetPointerSO SlotDestroyPointer { get; set; } = null!;

    [Designer]
    public AssetPointerSO LineRendererPointer { get; set; } = null!;

    /// <summary>Two of them cross where the ray ends.</summary>
    [Designer]
    public PoolTemplate ParticleRef { get; set; } = null!;

    /// <summary>From the gun to its muzzle.</summary>
    [Designer]
    public Vector3 FireStartOffset { get; set; }

    /// <summary>While the ray grows.</summary>
    [Designer]
    public Curve FireLineWidthCurve { get; set; } = Curve.Constant(0.2f);

    /// <summary>Reaches up from its pivot.</summary>
    [Designer]
    public Sprite RayGlowSprite { get; set; } = null!;

    /// <summary>The size in cells that the sprite stands for, so that it can be a small one.</summary>
    [Designer]
    public Vector2 RayGlowSize { get; set; } = Vector2.One;

    [Designer]
    public Color RayGlowColor { get; set; } = Color.White;

    public override void OnPrepared()
    {
        base.OnPrepared();
        m_slotDestroyParticles = GetParticles(SlotDestroyPointer);
        m_lineRenderer = LineRendererPointer.GetValue<LineRenderer>();
    }

    /// <summary>
    /// The base kills the motions first, so ShowRay no longer runs. Then a line is hidden that
    /// FireAsync left on when its wait was cut short; its object may be gone by now.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        if (m_lineRenderer.Exists())
            m_lineRenderer.Enabled = false;
    }

    private async Promise FireAsync(float actionSeconds, Vector3 muzzle, int slot)
    {
        if (!await WaitForStep(actionSeconds * RayStart))
            return;
        Vector3 target = GetPosition(slot);
        Vector3 middle = (muzzle + target) / 2f;
        m_lineRenderer.Width = FireLineWidthCurve.Evaluate(FirstWidthSample);
        // Point 0 stays at the muzzle and ShowRay moves point 1. With the muzzle at x = 2 and the
        // target at 8, the tip starts at 5.
        m_lineRenderer.SetPoints([muzzle, middle]);
        m_lineRenderer.Enabled = true;

        // The fourth number counts how far it has grown.
        TweenHandle growth = Session.TweenManager.Add(
            new Vector4(middle, 0f), new Vector4(target, 1f), actionSeconds * RayGrowth, JTEase.InOutQuad, JTInterpolation.Lerp,
            new ContextParams(this), static (in cp, in _, _, current) => ((PowerUp_HammerPlus)cp.Context1!).ShowRay(current));
        if (!await WaitAsync(Track(growth)))
            return;

        m_lineRenderer.Enabled = false;
        PlayParticles(slot);
        // The growth ends on a frame, so the damage waits for a fixed step, even with no delay.
        if (await WaitForStep(0f))
            Damage(slot, Range);
    }

    private void ShowRay(Vector4 tip)
    {
        m_lineRenderer.Width = FireLineWidthCurve.Evaluate(tip.W);
        m_lineRenderer.SetPoint(1, tip.ToVector3());
    }

    private async Promise PlayFireGlow(float actionSeconds, Vector3 gun, Vector3 muzzle, Vector3 target)
    {
        if (!await WaitForStep(actionSeconds * RayStart))
            return;
        SpriteRendererPool pool = Session.SceneDependencyContainer.Resolve<SpriteRendererPool>();
        SpriteMeshRenderer glow = pool.Rent();
        glow.Sprite = RayGlowSprite;
        glow.Color = RayGlowColor;
        glow.BlendType = BlendType.Additive;
        (glow.SortingLayer, glow.SortingOrder) = BoardOrder.GunGlow;

        float length = Vector3.Distance(gun - FireStartOffset, target) * GlowLengthPerCell;
        // At 10 cells the length is 0.35. A RayGlowSize of (4, 20) and a sprite of 2 by 2 then
        // give a scale of (0.5, 3.5).
        Vector3 scale = new(new Vector2(GlowWidth, length) * RayGlowSize / RayGlowSprite.Size, 1f);
        Vector3 back = muzzle - target;
        glow.Transform.Position = muzzle;
        // The sprite points up, so the angle from target to muzzle plus 90 turns it towards the
        // target. For a target straight to the right that is 180 + 90 = 270 degrees, which turns
        // up into right.
        glow.Transform.Rotation = Rotations.FromDegrees(float.RadiansToDegrees(MathF.Atan2(back.Y, back.X)) + 90f);
        glow.Transform.LocalScale = scale with { Y = scale.Y / 2f };

        // The end of a session resets the pool.
        if (await WaitAsync(Track(glow.Transform.JTScale(scale, actionSeconds * RayGrowth, JTEase.InOutQuad)))
            && await WaitAsync(Track(glow.JTAlpha(0f, actionSeconds * GlowFade, JTEase.InOutQuad)).SetDelay(actionSeconds * GlowHold)))
        {
            pool.Release(glow);
        }
    }

    private void PlayParticles(int slot)
    {
        Vector3 centre = GetPosition(slot);
        foreach (float degrees in (ReadOnlySpan<float>)[0f, 90f])
            PrefabPool.Rent(ParticleRef).GetReference<CustomParticleSystem>()!.Play(centre, degrees);
        // Only the effect spreads: a cell 3 away bursts after 0.075 seconds, while Damage hits the
        // whole range at once.
        foreach (int cell in GetCells(slot, Range))
            RippleAsync(GetPosition(cell), Vector3.Distance(centre, GetPosition(cell)) * RippleSecondsPerCell).Forget();
    }

    private async Promise RippleAsync(Vector3 position, float delaySeconds)
    {
        if (await WaitForStep(delaySeconds))
            Burst(m_slotDestroyParticles, position);
    }
}
