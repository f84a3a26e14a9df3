/*
 * Checks the mixer by its output alone: a test starts voices, fills a buffer of left and right
 * samples in turn and compares them with what arithmetic predicts. Fill carries the voices on from
 * where the last call left them, so successive calls to Mix give one continuous sound. The
 * limiter's output comes one block late, which is why tests that count frames from the start skip
 * a block first.
 */
using Tallbrook.Engine.Audio;

namespace Tallbrook.Engine.Tests.Audio;

public sealed class MixerTests
{
    private static readonly VoiceSettings s_plain = new(Volume: 1f, Pan: 0f, Pitch: 1f, IsLoop: false);
    private readonly AudioMixer m_mixer = new();

    [Fact]
    public void Voices_add_up_at_their_volume_and_side()
    {
        m_mixer.Start(Constant(0.5f, 1000), s_plain with { Volume = 0.5f });
        m_mixer.Start(Constant(0.2f, 500), s_plain with { Pan = 1f });
        SkipLookAhead();
        float[] mix = Mix(1200);

        // 0.5 * 0.5 goes to both sides. The second voice adds its 0.2 to the right only and ends
        // at frame 500, the first at frame 1000.
        Assert.Equal((0.25f, 0.45f), Rounded(mix, 400));
        Assert.Equal((0.25f, 0.25f), Rounded(mix, 900));
        Assert.Equal((0f, 0f), Rounded(mix, 1001));
    }

    [Theory]
    [InlineData(48000, 1f, 4800)]
    [InlineData(48000, 2f, 2400)]
    [InlineData(24000, 1f, 9600)]
    [InlineData(24000, 0.5f, 19200)]
    public void Pitch_and_sample_rate_set_how_long_a_clip_sounds(int sampleRate, float pitch, int framesHeard)
    {
        m_mixer.Start(Constant(0.5f, 4800, sampleRate), s_plain with { Pitch = pitch });
        SkipLookAhead();
        float[] mix = Mix(20000);

        // The index of the last sample above half the level, halved for two samples a frame, is
        // the last frame heard. 4800 source frames at 24000 a second and pitch 0.5 last 4800 * 2 /
        // 0.5 = 19200.
        Assert.Equal(framesHeard, Array.FindLastIndex(mix, s => s > 0.25f) / 2 + 1);
    }

    [Fact]
    public void A_loop_joins_its_ends_without_a_step_at_any_pitch()
    {
        const float Pitch = 1.37f;
        // 480 samples are four whole waves, so the end meets the start. 5000 frames at this pitch
        // pass the join 14 times.
        short[] wave = [.. Enumerable.Range(0, 480).Select(i => (short)(16000 * Math.Sin(i * Math.Tau / 120)))];
        m_mixer.Start(new AudioClip("wave", wave, 1, 48000), s_plain with { Pitch = Pitch, IsLoop = true });
        SkipLookAhead();
        float[] mix = Mix(5000);

        for (int i = AudioMixer.BlockFrames; i < 5000; i++)
            Assert.Equal(16000 / 32767.0 * Math.Sin(i * Pitch * Math.Tau / 120), mix[2 * i], 0.001);
    }

    [Fact]
    public void Every_change_of_volume_is_a_ramp()
    {
        AudioVoice voice = m_mixer.Start(Constant(0.9f, 480), s_plain with { IsLoop = true })!;
        SkipLookAhead();
        List<float> mix = [.. Mix(600)];
        Action[] changes =
        [
            () => voice.Settings = voice.Settings with { Volume = 0.1f },
            () => voice.Settings = voice.Settings with { Volume = 1f, Pan = -1f },
            () => voice.IsPaused = true,
            () => voice.IsPaused = false,
            () => m_mixer.Volume = 0.3f,
            () => m_mixer.IsPaused = true,
            () => m_mixer.IsPaused = false,
            () => voice.IsStopping = true,
        ];
        foreach (Action change in changes)
        {
            // The last left sample. It must differ after the change, or a change without effect
            // would pass for a smooth one.
            float before = mix[^2];
            change();
            mix.AddRange(Mix(700));
            Assert.NotEqual(before, mix[^2]);
        }

        Assert.False(voice.IsBusy);
        // Neighbours on the same side are two samples apart. A fall from 0.9 to 0 has to take at
        // least 180 frames to pass.
        for (int i = 2; i < mix.Count; i++)
            Assert.InRange(Math.Abs(mix[i] - mix[i - 2]), 0f, 0.005f);
    }

    [Fact]
    public void Many_loud_sounds_are_turned_down_smoothly_and_never_clip()
    {
        short[] wave = [.. Enumerable.Range(0, 48000).Select(i => (short)(30000 * Math.Sin(i * Math.Tau / 480)))];
        AudioClip clip = new("wave", wave, 1, 48000);
        m_mixer.Start(clip, s_plain with { Volume = 0.5f });
        float[] quiet = Mix(4800);
        for (int i = 0; i < 40; i++)
            m_mixer.Start(clip, s_plain);
        float[] loud = Mix(9600);

        // 30000 / 32767 * 0.5 is 0.458, so a single voice passes unchanged. The forty others would
        // take the sum above 36.
        Assert.InRange(quiet.Max(), 0.45f, 0.46f);
        Assert.InRange(loud.Max(), 0.8f, Limiter.Ceiling + 0.001f);
        for (int i = 2; i < loud.Length; i++)
            Assert.InRange(Math.Abs(loud[i] - loud[i - 2]), 0f, 0.05f);
    }

    [Fact]
    public void Music_finds_a_voice_in_a_storm_of_effects_and_mixing_it_all_allocates_nothing()
    {
        AudioClip clip = Constant(0.01f, 48000);
        for (int i = 0; i < AudioMixer.VoiceCount; i++)
            Assert.NotNull(m_mixer.Start(clip, s_plain with { Pitch = 1.1f }));
        Assert.Null(m_mixer.Start(clip, s_plain));
        Assert.NotNull(m_mixer.Start(clip, s_plain with { IsLoop = true }));

        float[] buffer = new float[1024];
        m_mixer.Fill(buffer);
        Assert.Equal(0, Allocation.Of(() =>
        {
            // Together with the unmeasured fill above, 101 fills of 512 frames go past the end of
            // the effects, near frame 43636, and of the loop, at 48000, so ending and wrapping are
            // measured too.
            for (int i = 0; i < 100; i++)
                m_mixer.Fill(buffer);
        }));
    }

    private static AudioClip Constant(float level, int frames, int sampleRate = 48000)
    {
        short[] samples = new short[frames];
        // The cast cuts 0.5 down to 16383, a little under the level, which Rounded hides.
        Array.Fill(samples, (short)(level * short.MaxValue));
        return new AudioClip("constant", samples, 1, sampleRate);
    }

    private static (float Left, float Right) Rounded(float[] mix, int frame) =>
        (MathF.Round(mix[2 * frame], 3), MathF.Round(mix[2 * frame + 1], 3));

    /// <summary>The limiter holds each block back until it knows the next.</summary>
    private void SkipLookAhead() => Mix(AudioMixer.BlockFrames);

    private float[] Mix(int frames)
    {
        float[] buffer = new float[frames * 2];
        m_mixer.Fill(buffer);
        return buffer;
    }
}
