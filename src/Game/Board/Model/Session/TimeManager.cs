using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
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

    private float BaseTimeMultiplier => m_baseTimeMultiplierVariable is { } variable ? variable.Value : 1f;

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        Clock.TimeScale = BaseTimeMultiplier;
    }

    /// <summary>Each source has one factor. The game takes on its new speed in a short while.</summary>
    public void SetMultiplier(object source, float multiplier)
    {
        if (m_timeScaleModifiers.TryGetValue(source, out float former) && former == multiplier)
            return;
        m_timeScaleModifiers[source] = multiplier;
        UpdateTimeScale();
    }

    public void RemoveMultiplier(object source)
    {
        if (m_timeScaleModifiers.Remove(source))
            UpdateTimeScale();
    }

    /// <returns>1 for a source that has none.</returns>
    public float GetMultiplierValue(object source) => m_timeScaleModifiers.GetValueOrDefault(source, 1f);

    /// <summary>Sets the speed to 1 at once.</summary>
    public void ResetModifiers()
    {
        m_handle.Kill();
        m_timeScaleModifiers.Clear();
        Clock.TimeScale = 1f;
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        ResetModifiers();
    }

    private void UpdateTimeScale()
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

    private float CalculateTimeScale()
    {
        float timeScale = BaseTimeMultiplier;
        foreach (float multiplier in m_timeScaleModifiers.Values)
            timeScale *= multiplier;
        return Math.Clamp(timeScale, m_minTimeScale, m_maxTimeScale);
    }
}
