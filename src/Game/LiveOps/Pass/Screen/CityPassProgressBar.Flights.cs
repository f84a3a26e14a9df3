/*
 * Flies a pooled picture with a trail of sparks from the current step's badge to a target.
 * SetTargets has to run before the lock and bank flights, since both read their target as soon as
 * they are called. A flight waits, moves along a path, hides its picture and leaves the return to
 * a promise that nobody awaits. Its tween goes into ActiveTweens and its effect into
 * m_vfxInstances, which OnDisabled empties when the bar goes away.
 */
using System.Collections;
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>A completed step sends a key to the lock in the list, one of the bank a coin to its counter.</summary>
public sealed partial class CityPassProgressBar
{
    /// <summary>The instances refer to their trail of sparks, and then to the picture at its head.</summary>
    public static readonly PoolTemplate KeyTemplate = new("pass_key", PrefabPool.NeverReturn, static root =>
    {
        root.CustomReference = root.Transform.AddParticles("pass/trail");
        root.CustomReferences = [root.Transform.AddIcon("ui/key", 110f)];
    }, isRect: true);

    /// <summary>
    /// Effects that are rented and still have to go back. OnDisabled and ReturnDelayedVfxInstance
    /// both return effects, and this list settles which of them does it.
    /// </summary>
    private readonly List<PoolObject> m_vfxInstances = [];

    private Transform m_stepCompleteKeyUnlockTarget = null!;
    private Transform m_bankProgressTarget = null!;

    public void SetTargets(Transform separatorLock, Transform bankCounter)
    {
        m_stepCompleteKeyUnlockTarget = separatorLock;
        m_bankProgressTarget = bankCounter;
    }

    /// <summary>
    /// The lock's position is read when this is called, before the delay, so a lock that moves
    /// later doesn't bend the flight.
    /// </summary>
    public IEnumerator PlayMoveVfxToLockAnimationRoutine() =>
        PlayMoveVfxToTargetAnimationRoutine(
            m_stepCompleteKeyUnlockTarget.Position, m_settings.StepCompleteKeyUnlockAnimationDuration, m_settings.AnimationPointOffsets);

    public IEnumerator PlayMoveVfxToBankAnimationRoutine() =>
        PlayMoveVfxToTargetAnimationRoutine(
            m_bankProgressTarget.Position, m_settings.StepCompleteKeyUnlockAnimationBankDuration,
            m_settings.BankAnimationPointOffsets, "ui/coin");

    public IEnumerator PlayMoveVfxToTargetAnimationRoutine(Vector3 targetPosition, float duration, Vector3[] animationPointOffsets, string sprite = "ui/key")
    {
        PoolObject effect = KeyTemplate.RentBelow(Transform);
        m_vfxInstances.Add(effect);
        (ParticleImage trail, UiImage head) = (effect.GetReference<ParticleImage>()!, effect.GetReference<UiImage>()!);
        // The coin uses the same pool as the key, so the picture has to be set on each rental.
        head.Sprite = Kit.GetSprite(sprite);
        head.Enabled = false;
        effect.Transform.Position = m_currentStepBgTransform.Position;
        yield return new WaitSeconds(m_settings.StepCompleteKeyUnlockAnimationDelay);
        if (!IsRunning)
            yield break;

        head.Enabled = true;
        trail.Play();
        // Read again after the delay, in case the badge has moved. The offsets are added to this
        // point, while the target is absolute: from (100, 0), an offset of (0, 50) gives (100,
        // 50).
        Vector3 start = m_currentStepBgTransform.Position;
        TweenPathData path = FlightPath.Through([start, .. animationPointOffsets.Select(offset => start + offset), targetPosition]);
        ActiveTweens.Add(effect.Transform.JTPath(path, duration, m_settings.StepCompleteKeyUnlockAnimationEase));
        yield return new WaitSeconds(duration);

        head.Enabled = false;
        trail.Stop();
        ReturnDelayedVfxInstance(effect, m_settings.VfxReturnDelay).Forget();
    }

    /// <summary>If the screen closes meanwhile, the effect has gone back already and may be somebody else's.</summary>
    public async Promise ReturnDelayedVfxInstance(PoolObject vfxObj, float delay)
    {
        await Promise.Wait(delay);
        if (m_vfxInstances.Remove(vfxObj))
            PrefabPool.ReturnInstance(vfxObj, showErrors: true);
    }
}
