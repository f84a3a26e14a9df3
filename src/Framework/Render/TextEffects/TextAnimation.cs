using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>Plays a <see cref="TextAnimationPreset"/> on texts. At the end the texts stay as the preset leaves them.</summary>
public sealed partial class TextAnimation : Component, IAnimationGroupReceiver
{
    private bool m_isPlaying;
    private bool m_isRebuilding;

    public DesignerEvent OnPlayed { get; } = new();

    /// <summary>Raised at the end, which an endless animation doesn't have.</summary>
    public DesignerEvent OnCompleted { get; } = new();

    /// <summary>The first one tells how long the animation is.</summary>
    public List<IText> Texts { get; set; } = [];

    public TextAnimationPreset? Preset { get; set; }

    /// <summary>Multiplies what moves; colours follow it up to 1.</summary>
    public float Weight { get; set; } = 1f;

    public bool PlayOnEnable { get; set; } = true;

    /// <summary>Shows the first pose as soon as the component is enabled.</summary>
    public bool UpdateOnEnable { get; set; } = true;

    public bool PlayWithAnimationGroup { get; set; }

    /// <summary>Seconds before the first character.</summary>
    public float Delay { get; set; }

    public bool IsLooping { get; set; }

    /// <summary>Seconds between one pass and the next.</summary>
    public float LoopCycleDelay { get; set; }

    /// <summary>Seconds since the first character began.</summary>
    public float Time { get; set; }

    public float Timescale { get; set; } = 1f;

    public void Play(bool restart)
    {
        m_isPlaying = true;
        if (restart)
            Time = -Delay;
        OnPlayed.Invoke();
    }

    /// <param name="reset">Goes back to the start, which shows with the next update.</param>
    public void Stop(bool reset)
    {
        m_isPlaying = false;
        if (reset)
            Time = -Delay;
    }

    /// <summary>Shows the texts as they are at the present time.</summary>
    public void DoUpdate()
    {
        foreach (IText text in Texts)
        {
            if (!text.Exists())
                break;
            UpdateText(text);
        }
    }

    public void UpdateText(IText text)
    {
        if (Preset is null)
            return;

        // It takes back what the last update did.
        m_isRebuilding = true;
        text.Rebuild();
        m_isRebuilding = false;
        Animate(text.Layout, Preset);
    }

    void IAnimationGroupReceiver.OnAnimationGroupInStart()
    {
        if (PlayWithAnimationGroup)
            Play(restart: true);
    }

    protected override void OnEnabled()
    {
        Time = 0f;
        if (PlayOnEnable)
            Play(restart: true);
        if (UpdateOnEnable)
            DoUpdate();
        IText.Rebuilt += OnRebuilt;
    }

    protected override void OnLateUpdate()
    {
        if (!m_isPlaying || Preset is null || Texts.Count == 0 || !Texts[0].Exists())
            return;
        Time += Timescale * TimeUtility.ClampedDeltaTime;
        DoUpdate();
        float length = Preset.CharDuration + (Preset.DelayPerChar * Texts[0].Layout.Content.Length);
        if (Time <= length)
            return;
        if (IsLooping)
        {
            Time -= length + Math.Max(LoopCycleDelay, 0f);
            return;
        }

        Stop(reset: false);
        Time = length;
        OnCompleted.Invoke();
    }

    protected override void OnDisabled()
    {
        if (m_isPlaying)
            Stop(reset: true);
        IText.Rebuilt -= OnRebuilt;
    }

    /// <summary>A text that changes meanwhile goes on as it was.</summary>
    private void OnRebuilt(IText text)
    {
        if (m_isPlaying && !m_isRebuilding && Preset is not null && Texts.Contains(text))
            Animate(text.Layout, Preset);
    }
}
