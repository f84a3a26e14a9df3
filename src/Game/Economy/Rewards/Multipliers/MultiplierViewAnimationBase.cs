using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>How a multiplier's badge gets from where it pops up to the count that it multiplies.</summary>
public abstract class MultiplierViewAnimationBase : Component
{
    public Transform Start { get; set; } = null!;

    /// <summary>What the curve is drawn towards.</summary>
    public Transform[] MiddlePoints { get; set; } = [];

    public Transform Target { get; set; } = null!;

    public int SampleSize { get; set; } = 32;

    public float BaseScale { get; set; } = 1f;

    public float ScaleInDuration { get; set; } = 0.3f;

    public EaseSelector ScaleInEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.OutBack);

    /// <summary>The share of its size that the badge loses in flight.</summary>
    public float ScaleOutPercent { get; set; } = 0.15f;

    public float ScaleOutDuration { get; set; } = 0.3f;

    public EaseSelector ScaleOutEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.InQuad);

    public float MoveDuration { get; set; } = 0.4f;

    public EaseSelector MoveEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.InQuad);

    public bool IsDefaultScaleZero { get; set; } = true;

    /// <summary>What is shown and scaled; the first child unless it is set.</summary>
    public SceneObject VisualRoot { get; set; } = null!;

    public virtual void InitializeVisuals() => VisualRoot ??= Transform.Children[0].SceneObject;

    /// <summary>Ends when the badge has arrived and is hidden.</summary>
    public abstract Promise PlayAnimationAsync(Action? onMoveStart);

    public abstract TweenPathData GetPath();

    public virtual void ResetVisuals()
    {
        InitializeVisuals();
        VisualRoot.SetActive(false);
        VisualRoot.Transform.LocalScale = new Vector3(IsDefaultScaleZero ? 0f : BaseScale);
        Transform.Position = Start.Position;
    }

    /// <summary>Seconds of the whole play.</summary>
    public abstract float GetDuration();

    protected override void OnCreated() => InitializeVisuals();

    protected void ShowAtStart()
    {
        Transform.Position = Start.Position;
        VisualRoot.SetActive(true);
    }

    protected TweenHandle ScaleIn(float factor) => VisualRoot.Transform.JTScale(new Vector3(BaseScale * factor), ScaleInDuration, ScaleInEase);

    protected void ScaleOut() => VisualRoot.Transform.JTScale(new Vector3(BaseScale * (1f - ScaleOutPercent)), ScaleOutDuration, ScaleOutEase);

    protected Vector3[] GetControlPoints(Transform first) => [first.Position, .. MiddlePoints.Select(point => point.Position), Target.Position];

    protected async Promise Fly(Action? onMoveStart)
    {
        onMoveStart?.Invoke();
        await Transform.JTPath(GetPath(), MoveDuration, MoveEase);
        VisualRoot.SetActive(false);
    }
}
