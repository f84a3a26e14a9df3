using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Ui;

/// <summary>Answers a button's click with a tick that one feels, and a sound of its own if it has one.</summary>
public sealed class ButtonFeedback : Component
{
    private bool m_wasPressed;

    public AudioClipVariable? AudioClip { get; set; }

    public FloatVariable? Volume { get; set; }

    public Button? Button { get; set; }

    public bool IgnoreFirstTrigger { get; set; }

    public void GiveFeedback()
    {
        bool isIgnored = IgnoreFirstTrigger && !m_wasPressed;
        m_wasPressed = true;
        if (isIgnored)
            return;
        HapticPlayer.Click();
        if (AudioClip?.Value is { } clip && Volume is not null)
            GlobalAudio.Instance.PlayOneShot(clip, Volume.Value);
    }

    protected override void OnStart() => Button?.Clicked.Add(GiveFeedback);
}
