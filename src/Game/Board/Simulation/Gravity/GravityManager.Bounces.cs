using System.Runtime.InteropServices;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Simulation;

/// <content>How items land.</content>
public sealed partial class GravityManager
{
    private readonly Dictionary<Item, BounceState> m_bounceStates = new(InitialCapacity);

    /// <summary>How much of a bounce has to be over before the item may fall on.</summary>
    [Designer(Min = 0, Max = 1)]
    private float m_bounceReleasePercent = 0.1f;

    /// <summary>The height over the time. It has to lead back to 0.</summary>
    [Designer]
    private EaseSelector m_bounceEase = EaseSelector.FromBuiltIn(JTEase.LoopBackQuad);

    /// <summary>In seconds.</summary>
    [Designer]
    private FloatVariable m_bounceDuration = null!;

    /// <summary>A factor, from a standstill at 0 to full speed at 1.</summary>
    [Designer]
    private Curve m_bounceDurationWithSpeedCurve = Curve.Constant(1f);

    /// <summary>In slots.</summary>
    [Designer]
    private FloatVariable m_bounceStrength = null!;

    /// <inheritdoc cref="m_bounceDurationWithSpeedCurve"/>
    [Designer]
    private Curve m_bounceStrengthWithSpeedCurve = Curve.Constant(1f);

    /// <summary>How much of the stretch of the fall is left in the course of the bounce.</summary>
    [Designer]
    private Curve m_bounceScalingEase = Curve.EaseInOut(0f, 1f, 1f, 0f);

    /// <summary>How much of the tilt of the fall has gone in the course of the bounce.</summary>
    [Designer]
    private Curve m_bounceRotationCorrectionCurve = Curve.EaseInOut(0f, 0f, 1f, 1f);

    private float m_bounceDurationValue;
    private float m_bounceStrengthValue;

    public bool TryGetBounceState(Item item, out BounceState state) => m_bounceStates.TryGetValue(item, out state);

    private void PrepareBounces()
    {
        m_bounceDurationValue = m_bounceDuration;
        m_bounceStrengthValue = m_bounceStrength * Session.BoardViewManager.GetSlotWorldSizeWithSpacing(1);
    }

    private void EnterBounce(Item item, int slot, in FallState fall)
    {
        float speed = fall.Speed / m_maxSpeedValue;
        float duration = m_bounceDurationValue * m_bounceDurationWithSpeedCurve.Evaluate(speed);
        m_boardManager.AddFlags(slot, BoardFlags.DisableSlotFall);
        m_bounceStates[item] = new BounceState(
            fall.GHandle, fall.RotationOffsetHandle, fall.Rotation, slot, duration, GetStretch(fall.Speed))
        {
            Height = m_bounceStrengthValue * m_bounceStrengthWithSpeedCurve.Evaluate(speed),
        };
    }

    private void UpdateBounces(float dt)
    {
        // Bounces end in this loop, but none begins.
        foreach (Item item in m_bounceStates.Keys)
        {
            if (item.IsValid)
                UpdateBounce(item, dt);
            else
                ForgetItem(item);
        }
    }

    private void UpdateBounce(Item item, float dt)
    {
        ref BounceState bounce = ref CollectionsMarshal.GetValueRefOrNullRef(m_bounceStates, item);
        bounce.ElapsedTime += dt;
        if (bounce.Progress >= m_bounceReleasePercent)
            ReleaseLandingCell(ref bounce);
        if (bounce.Progress >= 0.999f)
        {
            EndBounce(item);
            return;
        }

        // The player may have swapped the item meanwhile.
        Vector2Int cell = ToCoord(item.Address.Slot);
        float height = bounce.Height * JTNativeEaseFunctions.Evaluate(m_bounceEase, bounce.Progress);
        Show(bounce.GHandle, cell.X, cell.Y + height, MathF.Pow(bounce.ScalingMultiplier, m_bounceScalingEase.Evaluate(bounce.Progress)));
        if (bounce.RotationOffsetHandle is { } handle)
            SetRotation(handle, GetRotation(bounce));
    }

    private void EndBounce(Item item)
    {
        m_bounceStates.Remove(item, out BounceState bounce);
        ReleaseLandingCell(ref bounce);
        Vector2Int cell = ToCoord(item.Address.Slot);
        Show(bounce.GHandle, cell.X, cell.Y, stretch: 1f);
        if (bounce.RotationOffsetHandle is { } handle)
            m_graphicManager.RotationOffset.Remove(handle);
        SetSquashStretchEnabled(bounce.GHandle, true);
        m_boardManager.IncrementCellVersion(bounce.CellIndex);
    }

    /// <summary>The tilt that is left, in degrees.</summary>
    private float GetRotation(in BounceState bounce) =>
        bounce.Rotation * (1f - m_bounceRotationCorrectionCurve.Evaluate(bounce.Progress));

    private void ReleaseLandingCell(ref BounceState bounce)
    {
        if (bounce.RemovedFlags)
            return;
        bounce.RemovedFlags = true;
        m_boardManager.RemoveFlags(bounce.CellIndex, BoardFlags.DisableSlotFall);
    }

    private void SetSquashStretchEnabled(GraphicHandle gHandle, bool enabled)
    {
        if (gHandle.IsValid && m_graphicManager.GetTransform(gHandle).SceneObject.TryGetComponent(out SquashAndStretch? squashAndStretch))
            squashAndStretch.UseVelocity = enabled;
    }
}
