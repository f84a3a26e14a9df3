using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Lets a band of light sweep over an image again and again. The image gets a material of its own for it.</summary>
public sealed class ImageShinePlayer : Component
{
    private static readonly int s_shineLocation = ShaderProperty.Id("_ShineLocation");
    private static readonly int s_shineArea = ShaderProperty.Id("_ShineArea");

    private TweenHandle m_shineHandle;
    private float m_pause;

    /// <summary>The one on the same object unless it is set.</summary>
    public UiImage IconImage
    {
        get => field ??= SceneObject.GetComponent<UiImage>()!;
        set;
    }

    public float ShineDuration { get; set; } = 1f;

    /// <summary>The pause between sweeps is drawn anew each time that the component is enabled.</summary>
    public float ShineLoopDelayMin { get; set; } = 2f;

    public float ShineLoopDelayMax { get; set; } = 2.8f;

    public JTEase ShineEase { get; set; } = JTEase.Linear;

    protected override void OnCreated() => IconImage.Material = new Material(Shaders.Shine);

    protected override void OnEnabled()
    {
        m_pause = float.Lerp(ShineLoopDelayMin, ShineLoopDelayMax, Chance.Shared.NextSingle());
        Sweep(delay: 0f);
    }

    protected override void OnDisabled()
    {
        m_shineHandle.Kill();
        IconImage.Material.Set(s_shineLocation, 0f);
    }

    private void Sweep(float delay)
    {
        Rect area = IconImage.Sprite?.UvRect ?? new Rect(0f, 0f, 1f, 1f);
        IconImage.Material.Set(s_shineArea, new Vector4(area.Min, area.Width, area.Height));
        IconImage.Material.Set(s_shineLocation, 0f);
        m_shineHandle = JobTweenExt.JTFloat(0f, 1f, ShineDuration, ShineEase,
                static (cp, location) => ((Material)cp.Context2!).Set(s_shineLocation, location), new ContextParams(context2: IconImage.Material))
            .SetDelay(delay).OnCompleted(this, static player => player.Sweep(player.m_pause));
    }
}
