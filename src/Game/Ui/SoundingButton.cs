using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Ui;
using Tallbrook.Platform;

namespace Tallbrook.Ui;

/// <summary>A button that one hears go down and up.</summary>
internal sealed class SoundingButton : Button
{
    private bool m_isDown;

    protected override void Show(ButtonState state)
    {
        base.Show(state);
        bool isDown = state == ButtonState.Pressed;
        if (m_isDown != isDown)
            GlobalAudio.Instance.PlayOneShot(EngineHost.Current.Assets.Get<AudioClip>(isDown ? "ui/button_down" : "ui/button_up"));
        m_isDown = isDown;
    }
}
