using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>Shows and fades the canvas on its object through the canvas group there. The last call counts.</summary>
public sealed class CanvasFader : Component
{
    private const float FadeSeconds = 0.3f;

    private TweenHandle m_tween;

    /// <summary>Shows the canvas fully at once.</summary>
    public void FadeIn() => KeepFadeValue(1f, FadeSeconds);

    /// <summary>Switches the canvas off once it has faded.</summary>
    public void FadeOut()
    {
        m_tween.Kill();
        if (Find<CanvasGroup>() is { } group)
        {
            m_tween = group.JTAlpha(0f, FadeSeconds, JTEase.InQuad)
                .OnCompleted(new ContextParams(Find<Canvas>()), static cp => ((Canvas?)cp.Context1)?.Enabled = false);
        }
    }

    /// <summary>Shows the canvas at that alpha at once and holds it there, or switches it off for 0.</summary>
    public void KeepFadeValue(float value, float duration)
    {
        m_tween.Kill();
        Find<Canvas>()?.Enabled = value > 0f;
        if (Find<CanvasGroup>() is not { } group)
            return;
        group.Alpha = value;
        m_tween = group.JTAlpha(value, duration, JTEase.InQuad);
    }

    private T? Find<T>()
        where T : Component
    {
        T? component = SceneObject.GetComponent<T>();
        if (component is null)
            EngineLog.Exception(new InvalidOperationException($"CanvasFader requires a {typeof(T).Name} component on {SceneObject.Name}"), this);
        return component;
    }
}
