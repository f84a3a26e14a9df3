/*
 * Tests how the music volume follows the player's setting and the events of a level. A
 * MusicController fades the AudioSource, while a BoardMusicModifier lowers it on the
 * level-completed event and restores it when a session is initialized. The host is stepped by
 * hand, so fades move on only through HasClip and VolumeAfterFade.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.View;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.Platform;
using Tallbrook.Platform;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class MusicTests : IDisposable
{
    private readonly SoundingHost m_host = new();
    private readonly AudioSource m_source = new SceneObject("music").AddComponent<AudioSource>(s => s.Loop = true);

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Music_follows_the_setting_and_steps_back_when_a_level_is_won()
    {
        BoolVariable setting = Variable.Get<BoolVariable>("Bool_MusicEnabled");
        // The setting is off before the controller exists, so the clip must load without starting
        // to play.
        setting.Value = false;
        MusicController music = m_source.SceneObject.AddComponent<MusicController>(m =>
        {
            m.Source = m_source;
            m.Music = "ui/coin";
            m.Volume = 0.5f;
            m.FadeDuration = 0.1f;
        });
        m_source.SceneObject.AddComponent<BoardMusicModifier>(m => m.Music = music);
        // The clip is read on another thread.
        Assert.True(SpinWait.SpinUntil(HasClip, TimeSpan.FromSeconds(10)));
        Assert.False(m_source.IsPlaying);

        setting.Value = true;
        music.ToggleMusic(true);
        Assert.Equal(0.5f, VolumeAfterFade(), 0.001f);
        Assert.True(m_source.IsPlaying);
        EventManager.Global.SendEvent(new TriggerLevelCompletedPopUpEvent(0));
        // Won levels lower the volume from the configured 0.5 to 0.3, and the source goes on
        // playing.
        Assert.Equal(0.3f, VolumeAfterFade(), 0.001f);
        EventManager.Global.SendEvent(default(SessionInitializedEvent));
        Assert.Equal(0.5f, VolumeAfterFade(), 0.001f);
        music.ToggleMusic(false);
        Assert.Equal(0f, VolumeAfterFade(), 0.001f);

        // Fading to zero is not what stops the source here; the check comes after the controller
        // is disabled.
        music.Enabled = false;
        Assert.False(m_source.IsPlaying);
    }

    private bool HasClip()
    {
        // Each check steps the host, so frames keep running while SpinUntil waits for the clip.
        m_host.Step(1 / 64.0);
        return m_source.Clip is not null;
    }

    private float VolumeAfterFade()
    {
        // Thirty steps of 1/64 second are about 0.47 seconds, well beyond the FadeDuration of 0.1.
        for (int i = 0; i < 30; i++)
            m_host.Step(1 / 64.0);
        return m_source.Volume;
    }
}
