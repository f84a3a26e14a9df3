using System.Globalization;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tween;

public sealed partial class TweenManager
{
    /// <summary>How many tweens one frame takes in or lets go; the others wait for the next.</summary>
    private const int MaxIterations = 512;

    /// <summary>Takes new tweens in, lets ended ones go and computes the next values.</summary>
    public void PreUpdate()
    {
        // Values that were never handed out would be missing where changes add up.
        Update();
        ProcessAddQueue();
        ProcessKillQueue();
        float deltaTime = TimeUtility.ClampedDeltaTime;
        foreach (ref NativeTweenData tween in m_nativeTweens.AsSpan(0, m_activeCount))
            tween.Advance(deltaTime);
        m_isWaitingForIntegration = true;
    }

    /// <summary>
    /// Hands out the values that <see cref="PreUpdate"/> computed. Whoever runs ahead of the frames calls both in turn.
    /// </summary>
    public void Update()
    {
        if (!m_isWaitingForIntegration)
            return;
        m_isWaitingForIntegration = false;
        // A callback may dispose the manager.
        for (int i = m_activeCount - 1; i >= 0; i = Math.Min(i, m_activeCount) - 1)
            Integrate(i);
    }

    private void Integrate(int index)
    {
        ref readonly NativeTweenData tween = ref m_nativeTweens[index];
        if (m_managedTweens[index].IsKilled)
            return;
        if (tween.Time >= 0f)
            CallSetter(tween, m_managedTweens[index]);
        if (tween.Time * tween.InverseDuration >= 1f)
            EndPass(index);
    }

    private static void CallSetter(in NativeTweenData tween, in ManagedTweenData managed)
    {
        if (MathExtensions.IsNanOrInfinity(tween.CurrentValue))
            ReportValue(tween);
        try
        {
            managed.Setter(managed.SetterContextParams, tween, tween.PreviousValue, tween.CurrentValue);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("Exception in tween setter.", exception));
        }
    }

    private static void ReportValue(in NativeTweenData tween) => Log.Exception(new NotFiniteNumberException(string.Create(
        CultureInfo.InvariantCulture,
        $"Nan or infinity in tween setter: \ncurrent={tween.CurrentValue}\nstart={tween.StartValue}\nend={tween.EndValue}" +
        $"\ninvDuration={tween.InverseDuration}\ntime={tween.Time}\nnormTime={tween.NormalizedTime}\nease={tween.Ease:D}")));

    private void EndPass(int index)
    {
        // The setter may have ended its own tween, or have made the arrays grow.
        ref ManagedTweenData managed = ref m_managedTweens[index];
        ref NativeTweenData tween = ref m_nativeTweens[index];
        if (managed.IsKilled)
            return;
        TweenHandle handle = tween.Handle;
        bool isLooping = managed.LoopType != TweenLoopType.None && managed.LoopCount != 0;
        if (!isLooping)
            Invoke(managed.OnCompleted, managed.CompletedContextParams, "Exception in tween completed callback.");
        // Nobody would ever stop the loop of an object that is gone.
        if (isLooping && managed.SetterContextParams.Context1 is not EngineObject { IsDestroyed: true })
            BeginNextPass(ref managed, ref tween);
        else
            Kill(handle);
    }

    private static void BeginNextPass(ref ManagedTweenData managed, ref NativeTweenData tween)
    {
        if (managed.LoopCount > 0)
            managed.LoopCount--;
        tween.Time -= managed.Duration;
        if (managed.LoopType != TweenLoopType.Yoyo)
            return;
        // Of a drawn curve the reverse already leads from the end to the start.
        if (EaseImplementations.IsBuiltIn(tween.Ease))
            (tween.StartValue, tween.EndValue) = (tween.EndValue, tween.StartValue);
        tween.Ease = EaseImplementations.GetReverseEase(tween.Ease);
    }

    private void ProcessAddQueue()
    {
        int addedCount = Math.Min(m_count - m_activeCount, MaxIterations);
        for (int i = 0; i < addedCount; i++, m_activeCount++)
            m_nativeTweens[m_activeCount].Time = -m_managedTweens[m_activeCount].Delay;
        if (m_activeCount < m_count)
            Log.Exception(new InvalidOperationException("Max iterations reached in ProcessAddQueue"));
    }

    private void ProcessKillQueue()
    {
        for (int i = 0; i < MaxIterations && m_killQueue.TryDequeue(out TweenHandle handle); i++)
        {
            m_indices.RemoveAt(handle.Index, out int index);
            KillSwapBack(index);
        }

        if (m_killQueue.Count > 0)
            Log.Exception(new InvalidOperationException("Max iterations reached in ProcessKillQueue"));
    }

    /// <summary>Closes the gap with the last active tween, and the gap that this one leaves with the last of all.</summary>
    private void KillSwapBack(int index)
    {
        if (index < m_activeCount)
        {
            Move(--m_activeCount, index);
            index = m_activeCount;
        }

        Move(--m_count, index);
        m_managedTweens[m_count] = default;
    }

    private void Move(int from, int to)
    {
        if (from == to)
            return;
        m_nativeTweens[to] = m_nativeTweens[from];
        m_managedTweens[to] = m_managedTweens[from];
        m_indices[m_nativeTweens[to].Handle.Index] = to;
    }

    private void EnsureCapacity(int capacity)
    {
        int oldCapacity = m_managedTweens.Length;
        if (oldCapacity >= capacity)
            return;
        EngineLog.Error($"TweenManager capacity increased from {oldCapacity} to {capacity}");
        capacity = Math.Max(2 * oldCapacity, capacity);
        Array.Resize(ref m_managedTweens, capacity);
        Array.Resize(ref m_nativeTweens, capacity);
    }
}
