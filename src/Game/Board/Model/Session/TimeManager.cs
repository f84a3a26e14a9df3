using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <summary>Sets the speed of the game from all that slows it down or hurries it. Outside sessions the speed is 1.</summary>
public sealed class TimeManager : GameSystem<TimeManager>
{
    private readonly Dictionary<object, float> m_timeScaleModifiers = new(ReferenceEqualityComparer.Instance);

    [Designer(Min = 0)]
    private float m_minTimeScale = 0.1f;

    [Designer(Min = 0)]
    private float m_maxTimeScale = 4f;

    /// <summary>In seconds of game time.</summary>
    [Designer(Min = 0)]
    private float m_timeTransitionDuration = 0.2f;

    /// <summary>The speed that the factors apply to; 1 if there is none.</summary>
    [Designer]
    private FloatVariable? m_baseTimeMultiplierVariable;

    private TweenHandle m_handle;

    private static Clock Clock => EngineHost.Current.Clock;

    /// <summary>Raised when a factor has been set or removed, until the session ends.</summary>
    public event Action? OnTimeScaleChanged;

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        OnTimeScaleChanged += UpdateTimeScale;
        Clock.TimeScale = GetBaseTimeMultiplier();
    }

    /// <summary>Each source has one factor. The game takes on its new speed in a short while.</summary>
    public void SetMultiplier(object? source, float multiplier)
    {
        if (!IsGiven(source) || (m_timeScaleModifiers.TryGetValue(source, out float former) && former == multiplier))
            return;
        m_timeScaleModifiers[source] = multiplier;
        OnTimeScaleChanged?.Invoke();
    }

    public void RemoveMultiplier(object? source)
    {
        if (!IsGiven(source))
            return;
        m_timeScaleModifiers.Remove(source);
        OnTimeScaleChanged?.Invoke();
    }

    public float GetBaseTimeMultiplier() => m_baseTimeMultiplierVariable is { } variable ? variable.Value : 1f;

    /// <returns>1 for a source that has none.</returns>
    [PublicAPI]
    public float GetMultiplierValue(object source) => m_timeScaleModifiers.GetValueOrDefault(source, 1f);

    /// <summary>Sets the speed to 1 at once.</summary>
    public void ResetModifiers()
    {
        m_handle.Kill();
        m_timeScaleModifiers.Clear();
        Clock.TimeScale = 1f;
    }

    public void UpdateTimeScale()
    {
        m_handle.Kill();
        float timeScale = CalculateTimeScale();
        if (Clock.TimeScale.Approximately(timeScale, 1e-6f))
            return;
        m_handle = Session.TweenManager.Add(
            new Vector4(Clock.TimeScale),
            new Vector4(timeScale),
            m_timeTransitionDuration,
            JTEase.Linear,
            JTInterpolation.Lerp,
            new ContextParams(Clock),
            static (in cp, in _, _, current) => ((Clock)cp.Context1!).TimeScale = current.X);
    }

    public float CalculateTimeScale()
    {
        float timeScale = GetBaseTimeMultiplier();
        foreach (float multiplier in m_timeScaleModifiers.Values)
            timeScale *= multiplier;
        return Math.Clamp(timeScale, m_minTimeScale, m_maxTimeScale);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        ResetModifiers();
        OnTimeScaleChanged = null;
    }

    private static bool IsGiven([NotNullWhen(true)] object? source)
    {
        if (source is null)
            EngineLog.Error("Source is null");
        return source is not null;
    }
}
