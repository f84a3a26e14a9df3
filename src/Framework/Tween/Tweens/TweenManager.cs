using System.Diagnostics;
using System.Numerics;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tween;

/// <summary>
/// Moves values from a start to an end. Values are computed before components update and handed out after it, so that a
/// tween shows in the frame in which it moved. Callbacks may start, change and kill tweens. Main thread only.
/// </summary>
public sealed partial class TweenManager : IDisposable
{
    private const int InitialCapacity = 512;

    private readonly Queue<TweenHandle> m_killQueue = new(InitialCapacity);

    /// <summary>From the number in a tween's handle to its place in the two arrays.</summary>
    private readonly UFreeList<int> m_indices = new(InitialCapacity, Allocator.Persistent);

    // Both arrays hold the same tween at the same place: first the active ones, then those that wait for the next frame.
    private NativeTweenData[] m_nativeTweens = new NativeTweenData[InitialCapacity];
    private ManagedTweenData[] m_managedTweens = new ManagedTweenData[InitialCapacity];
    private int m_activeCount;
    private int m_count;
    private bool m_isWaitingForIntegration;
    private bool m_isInitialized = true;

    public TweenManager()
    {
        PlayerLoopUtility.AddCustomLoopSystem(PreUpdate, typeof(PreUpdateLoop), PlayerLoopInjectPoint.BeforeUpdate, CustomLoopPriority.VeryHigh);
        PlayerLoopUtility.AddCustomLoopSystem(Update, typeof(TweenManager), PlayerLoopInjectPoint.AfterUpdate, CustomLoopPriority.High);
    }

    /// <summary>The setter is first called in the next frame, or when the delay is over.</summary>
    /// <param name="duration">Seconds of game time; without any the setter gets the end value once.</param>
    /// <param name="contextParams">Handed to the setter at each call.</param>
    public TweenHandle Add(
        Vector4 p0,
        Vector4 p1,
        float duration,
        JTEase ease,
        JTInterpolation interpolation,
        in ContextParams contextParams,
        TweenSetter setter)
    {
        if (!m_isInitialized)
            return default;
        EnsureCapacity(m_count + 1);
        // A length that is no number would never be over.
        duration = duration > 0f ? duration : 0f;
        m_indices.Add(m_count, out int index, out int version);
        TweenHandle handle = new(index, version, m_indices);
        m_nativeTweens[m_count] = new NativeTweenData
        {
            Handle = handle,
            StartValue = p0,
            EndValue = p1,
            InverseDuration = 1f / duration,
            Ease = ease,
            Interpolation = interpolation,
            PreviousValue = p0,
            CurrentValue = p0,
        };
        ref ManagedTweenData managed = ref m_managedTweens[m_count++];
        managed.Setter = setter;
        managed.SetterContextParams = contextParams;
        managed.Duration = duration;
        return handle;
    }

    /// <summary>Calls back about the end and never again. The handle stays valid until the next frame.</summary>
    public void Kill(TweenHandle handle)
    {
        if (!IsValid(handle))
            return;
        ref ManagedTweenData tween = ref GetTween(handle);
        if (tween.IsKilled)
            return;
        tween.IsKilled = true;
        m_killQueue.Enqueue(handle);
        Invoke(tween.OnKilled, tween.KilledContextParams, "Exception in tween killed callback.");
    }

    /// <summary>
    /// Adds a callback for the moment after the last value was set. All callbacks of a tween get one block: what an earlier
    /// one put there stays.
    /// </summary>
    public void SetOnCompleted(TweenHandle handle, ContextParams contextParams, TweenCompletedDelegate? onCompleted)
    {
        if (!IsValid(handle))
            return;
        ref ManagedTweenData tween = ref GetTween(handle);
        WarnIfTaken(tween.CompletedContextParams, contextParams);
        tween.CompletedContextParams = tween.CompletedContextParams.Join(contextParams);
        tween.OnCompleted += onCompleted;
    }

    /// <summary>Adds a callback for the end of the tween, whether it completed or was killed.</summary>
    /// <inheritdoc cref="SetOnCompleted"/>
    public void SetOnKilled(TweenHandle handle, ContextParams contextParams, TweenCompletedDelegate? onKilled)
    {
        if (!IsValid(handle))
            return;
        ref ManagedTweenData tween = ref GetTween(handle);
        WarnIfTaken(tween.KilledContextParams, contextParams);
        tween.KilledContextParams = tween.KilledContextParams.Join(contextParams);
        tween.OnKilled += onKilled;
    }

    /// <param name="loopCount">The passes after the present one; negative for no end.</param>
    public void SetLoops(TweenHandle handle, TweenLoopType loopType, int loopCount)
    {
        if (!IsValid(handle))
            return;
        ref ManagedTweenData tween = ref GetTween(handle);
        tween.LoopType = loopType;
        tween.LoopCount = loopCount;
    }

    /// <summary>Moves the start only in the frame in which the tween was added.</summary>
    public void SetDelay(TweenHandle handle, float delay)
    {
        if (IsValid(handle))
            GetTween(handle).Delay = delay;
    }

    /// <summary>Skips the first seconds.</summary>
    /// <inheritdoc cref="SetDelay"/>
    public void SetStartTime(TweenHandle handle, float startTime) => SetDelay(handle, -startTime);

    public float GetDelay(TweenHandle handle) => IsValid(handle) ? GetTween(handle).Delay : 0f;

    /// <summary>Delay and one pass.</summary>
    public float GetTotalDuration(TweenHandle handle) => IsValid(handle) ? GetTween(handle).Duration + GetTween(handle).Delay : 0f;

    public bool IsValid(TweenHandle handle) => m_isInitialized && handle.IsValid;

    /// <summary>Drops all tweens without calling back; their handles become invalid.</summary>
    public void Dispose()
    {
        if (!m_isInitialized)
            return;
        m_isInitialized = false;
        m_isWaitingForIntegration = false;
        m_activeCount = m_count = 0;
        m_indices.Dispose();
        PlayerLoopUtility.RemoveCustomLoopSystem(typeof(PreUpdateLoop));
        PlayerLoopUtility.RemoveCustomLoopSystem(typeof(TweenManager));
    }

    private static void Invoke(TweenCompletedDelegate? callback, ContextParams contextParams, string failure)
    {
        try
        {
            callback?.Invoke(contextParams);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException(failure, exception));
        }
    }

    [Conditional("DEBUG")]
    private static void WarnIfTaken(in ContextParams taken, in ContextParams added)
    {
        static bool Differ(object? a, object? b) => a is not null && b is not null && a != b;

        if (Differ(taken.Context1, added.Context1) || Differ(taken.Context2, added.Context2)
            || Differ(taken.Context3, added.Context3) || Differ(taken.Context4, added.Context4))
        {
            EngineLog.Warning("A tween has such a callback already; the new one is called with the context of the first.");
        }
    }

    /// <summary>The record stays in its place until the next call of <see cref="Add"/> or <see cref="PreUpdate"/>.</summary>
    private ref ManagedTweenData GetTween(TweenHandle handle) => ref m_managedTweens[m_indices[handle.Index]];

    /// <summary>Names the stage that computes the values.</summary>
    public sealed class PreUpdateLoop;
}
