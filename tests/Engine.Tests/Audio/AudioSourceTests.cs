/*
 * Checks audio sources against a host whose time the tests step by hand. A constant clip of 24000
 * samples at 48000 a second, half a second long, is given to one source before each test. Position
 * and playing state are read after timed steps, while loudness is read from the mixer's own
 * output, for which the tests first set IsHeard.
 */
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests.Audio;

public sealed class AudioSourceTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly AudioClip m_clip = new("beep", Enumerable.Repeat((short)8000, 24000).ToArray(), 1, 48000);
    /// <summary>
    /// Field initialisers run from top to bottom, so the host exists before this object is made.
    /// </summary>
    private readonly AudioSource m_source = new SceneObject("speaker").AddComponent<AudioSource>();

    public AudioSourceTests() => m_source.Clip = m_clip;

    public void Dispose() => m_host.Dispose();

    [Theory]
    [InlineData(1f, 0.5)]
    [InlineData(2f, 0.25)]
    [InlineData(0.5f, 1.0)]
    public void Without_a_device_a_sound_lasts_as_long_as_its_clip_at_its_pitch(float pitch, double seconds)
    {
        // With game time standing still, the sound can only end by unscaled time.
        m_host.Host.Clock.TimeScale = 0f;
        m_source.Pitch = pitch;
        m_source.Play();
        m_host.Step(seconds: seconds - 0.01);
        Assert.True(m_source.IsPlaying);
        m_host.Step(seconds: 0.02);
        Assert.False(m_source.IsPlaying);
    }

    [Fact]
    public void A_sound_stands_still_while_it_or_the_game_is_paused()
    {
        m_source.Play();
        m_host.Step(seconds: 0.4);
        m_source.Pause();
        Assert.False(m_source.IsPlaying);
        m_host.Step(seconds: 5);
        m_source.Play();
        m_host.Host.SetPaused(true);
        m_host.Step(seconds: 5);
        m_host.Host.SetPaused(false);
        // This first step after the pause doesn't count either: the position stays at 0.4 of 0.5
        // seconds, and only the 0.2 below end the sound.
        m_host.Step(seconds: 5);
        Assert.True(m_source.IsPlaying);
        Assert.Equal(0.4f, m_source.PositionSeconds, 0.001f);
        m_host.Step(seconds: 0.2);
        Assert.False(m_source.IsPlaying);
    }

    [Fact]
    public void A_loop_plays_until_it_is_stopped_and_again_when_its_object_comes_back()
    {
        m_source.Loop = true;
        m_source.Play();
        m_host.Step(seconds: 1.2);
        // 1.2 seconds are two rounds of 0.5 and 0.2 of the third.
        Assert.Equal(0.2f, m_source.PositionSeconds, 0.001f);
        m_source.SceneObject.SetActive(false);
        Assert.False(m_source.IsPlaying);
        m_source.SceneObject.SetActive(true);
        Assert.True(m_source.IsPlaying);
        m_source.Clip = null;
        m_source.SceneObject.SetActive(false);
        m_source.SceneObject.SetActive(true);
        Assert.False(m_source.IsPlaying);
    }

    [Fact]
    public void What_a_source_says_is_heard()
    {
        m_host.Host.Audio.IsHeard = true;
        m_source.Play();
        // 8000 / 32767 is 0.244.
        Assert.Equal(0.244f, Level(), 0.001f);
        m_source.Volume = 0.5f;
        m_host.Step();
        Assert.Equal(0.122f, Level(), 0.001f);
        m_source.Mute = true;
        m_host.Step();
        Assert.Equal(0f, Level());
        m_source.Mute = false;
        m_source.PlayOneShot(m_clip, 0.5f);
        m_source.Stop();
        // Stop ends the source's own sound but not the one-shot, which is left at 0.244 * 0.5 *
        // 0.5.
        Assert.Equal(0.061f, Level(), 0.001f);
    }

    [Fact]
    public void A_crowd_of_equal_sounds_in_one_frame_is_hardly_louder_than_one()
    {
        m_host.Host.Audio.IsHeard = true;
        for (int i = 0; i < 30; i++)
            new SceneObject("one of many").AddComponent<AudioSource>(s => s.Clip = m_clip).Play();
        // Thirty times 0.244 would be 7.3.
        Assert.InRange(Level(), 0.25f, 0.244f * 1.5f);
    }

    /// <summary>The level of the sound once every ramp is over.</summary>
    private float Level()
    {
        // Two floats make a frame, so this is four blocks. As the clip is constant, the last
        // sample is the settled level.
        float[] buffer = new float[8 * AudioMixer.BlockFrames];
        m_host.Host.Audio.Mixer.Fill(buffer);
        return buffer[^1];
    }
}
