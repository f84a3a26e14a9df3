using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Fades renderers that are no part of the UI together with a popup. Set its properties when it is added.</summary>
public abstract class RendererAlphaGroup<T> : Component
    where T : Renderer
{
    private float[] m_originalAlphas = [];
    private float? m_secondsLeft;

    public UIIdentityOwner? Owner { get; set; }

    /// <summary>Says for how long the <see cref="CanvasGroup"/> changes. Without it the renderers come and go at once.</summary>
    public CanvasGroupAlphaAnimation? AlphaAnimation { get; set; }

    public CanvasGroup? CanvasGroup { get; set; }

    /// <summary>Left empty, it gets all that are on the object and below.</summary>
    public List<T> Renderers { get; } = [];

    /// <summary>Takes the renderers' present alphas as those of the shown popup.</summary>
    public void InitializeDefaultAlphas() => m_originalAlphas = [.. Renderers.Select(GetAlpha)];

    public void SetAlpha(float alpha)
    {
        for (int i = 0; i < m_originalAlphas.Length; i++)
            SetAlpha(Renderers[i], m_originalAlphas[i] * alpha);
    }

    public void OnShow() => Follow(AlphaAnimation?.InDuration, alpha: 1f);

    public void OnHide() => Follow(AlphaAnimation?.OutDuration, alpha: 0f);

    protected abstract float GetAlpha(T renderer);

    protected abstract void SetAlpha(T renderer, float alpha);

    protected override void OnCreated()
    {
        if (Renderers.Count == 0)
            SceneObject.GetComponentsInChildren(Renderers, includeInactive: true);
        InitializeDefaultAlphas();
        Owner?.OnShow += OnShow;
        Owner?.OnHide += OnHide;
        if (Owner is not null && Owner.IdentityAsset.IsOpen())
            OnShow();
        if (CanvasGroup is not null)
            SetAlpha(CanvasGroup.Alpha);
    }

    protected override void OnLateUpdate()
    {
        if (m_secondsLeft is not { } left)
            return;

        m_secondsLeft = left > 0f ? left - EngineHost.Current.Clock.DeltaTime : null;
        SetAlpha(CanvasGroup!.Alpha);
    }

    protected override void OnDestroyed()
    {
        Owner?.OnShow -= OnShow;
        Owner?.OnHide -= OnHide;
    }

    private void Follow(float? seconds, float alpha)
    {
        m_secondsLeft = CanvasGroup is null ? null : seconds;
        if (m_secondsLeft is null)
            SetAlpha(alpha);
    }
}
