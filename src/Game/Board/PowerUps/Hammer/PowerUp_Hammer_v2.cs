/*
 * Flies a hammer to the cell, swings it and sends it home while the swing still plays. StrikeAsync
 * leads, and SortLaterAsync, PlaySoundWithDelay and HitAsync run beside it on their own delays.
 * HitAsync opens the board action and StrikeAsync closes it once the hammer is home, so the damage
 * delay must be shorter than the time from the swing's start until then.
 */
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.PowerUps;

/// <summary>The hammer of the bar: it hits hard, and leaves while it swings back.</summary>
public sealed class PowerUp_Hammer_v2 : HammerPowerUp
{
    /// <summary>It comes out from behind its button, and lies in front after this time.</summary>
    private const float RiseSeconds = 0.3f;

    /// <summary>It is home so long before its swing would end.</summary>
    private const float EarlySeconds = 0.05f;

    private static readonly int s_hitHash = AnimatorHash.Of("hammer_hit");
    private static readonly Vector3 s_placementOffset = new(0.5f, 0f, 0f);

    /// <summary>
    /// Counted from the start of the swing, not from its end, as are the damage delay and the
    /// return scale delay.
    /// </summary>
    [Designer(Min = 0)]
    private float m_sortingOrderDelayAfterAnimation = 0.2f;

    [Designer(Min = 0)]
    private float m_damageDelayAfterAnimation = 0.2f;

    [Designer]
    private float m_maxScale = 1.4f;

    [Designer]
    private float m_minScale = 0.45f;

    [Designer(Min = 0)]
    private float m_returnScaleDelay = 0.3f;

    [Designer(Min = 0)]
    private float m_returnScaleDuration = 0.4f;

    /// <summary>Multiplies the sideways part of <see cref="ReturnPositionOffset"/> for a mirrored hammer.</summary>
    [Designer]
    private float m_returnOffsetXFlipped = 1f;

    [Designer]
    private CameraShakeParams m_cameraShakeParams;

    [Designer]
    private Feedback? m_hapticFeedback;

    /// <summary>
    /// Counted from the start of the flight, unlike the delays above.
    /// </summary>
    [Designer(Min = 0)]
    private float m_bangAudioDelay = 0.2f;

    /// <summary>From where it ends to its button.</summary>
    [Designer]
    public Vector3 ReturnPositionOffset { get; set; }

    /// <summary>
    /// The base class then ignores a tap that a tutorial refuses and goes on waiting. An allowed
    /// tap on a cell with nothing to break still ends it.
    /// </summary>
    protected override bool EndsOnRefusedTap => false;

    protected override async Promise StrikeAsync(int slot, PoolObject hammer)
    {
        PlaySoundWithDelay().Forget();
        Transform node = hammer.Transform;
        Vector3 target = GetPosition(slot);
        // The exact middle counts as left. The sign sits in the node's scale, so each scale tween
        // must carry it too, or the hammer would turn over on its way.
        Vector3 facing = new(target.X > Session.Level.Width * 0.5f ? 1f : -1f, 1f, 1f);

        (node.Position, node.LocalScale) = (ExecutionPosition + s_placementOffset, facing * m_minScale);
        BoardOrder.RisingHammer.ApplyTo(hammer.SelfSortingGroup!);
        // Falls within the flight of 0.5 seconds, so it can't overrule HammerAtHome, which is
        // applied after the swing has begun.
        SortLaterAsync(hammer, BoardOrder.Tool, RiseSeconds).Forget();
        float detour = GetDetour(node.Position, target);
        Track(node.JTScale(facing * m_maxScale, FlightSeconds, JTEase.OutQuad));
        TweenPathData way = GetPath(ExecutionPosition - ButtonPositionOffset, target, detour, Vector3.UnitZ);
        if (!await WaitAsync(Fly(node, way, FlightSeconds, JTEase.OutQuad)))
            return;

        SkeletalAnimatorHelper puppet = hammer.GetReference<SkeletalAnimatorHelper>()!;
        // A swing of 1.5 seconds has the hammer home at 1.45, with the return flight starting at
        // 0.95. The swing must last at least 0.55 seconds, or that flight's delay would be
        // negative.
        float homeSeconds = puppet.GetAnimationLength(s_hitHash, 0) - EarlySeconds;
        puppet.Animator.SetTrigger(s_hitHash);
        HitAsync(slot).Forget();
        SortLaterAsync(hammer, BoardOrder.HammerAtHome, m_sortingOrderDelayAfterAnimation).Forget();

        Vector3 home = ExecutionPosition - (ReturnPositionOffset * new Vector3(facing.X < 0f ? m_returnOffsetXFlipped : 1f, 1f, 1f));
        Track(node.JTScale(facing * m_minScale, m_returnScaleDuration)).SetDelay(m_returnScaleDelay);
        Fly(node, GetPath(node.Position, home, detour, Vector3.UnitZ * facing.X), FlightSeconds, JTEase.InQuad).SetDelay(homeSeconds - FlightSeconds);
        if (!await WaitForStep(homeSeconds))
            return;
        hammer.Release(0f);
        // HitLeft is the count at the beginning less the count now: 10 before and 8 after give 2.
        SendBoardActionFinishedEvent(HitLeft);
        EndExecute();
    }

    private async Promise SortLaterAsync(PoolObject hammer, SortingData place, float delaySeconds)
    {
        if (await WaitForStep(delaySeconds))
            place.ApplyTo(hammer.SelfSortingGroup!);
    }

    private async Promise PlaySoundWithDelay()
    {
        if (await WaitAsync(m_bangAudioDelay))
            SendSound();
    }

    private async Promise HitAsync(int slot)
    {
        if (!await WaitForStep(m_damageDelayAfterAnimation))
            return;
        SendBoardActionStartedEvent();
        Burst(SlotDestroyParticles, GetPosition(slot));
        NorbelVibration.VibrateDebug();
        m_hapticFeedback?.Play();
        Session.CameraManager.ShakeCamera(m_cameraShakeParams);
        AnnounceDamage(slot);
        Damage(slot, Range);
    }
}
