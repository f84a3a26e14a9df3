/*
 * Renders small JSON patches to audio clips and examines the samples for pitch, timing, loudness
 * and looping, and the errors for faulty patches. Render writes patch and instruments to two files
 * in a temporary folder, overwriting those of an earlier call, and hands them to the synthesizer;
 * Dispose deletes the folder. Strength and FirstSoundAfter boil the samples down to one number,
 * and both take a sample index for a frame, so they suit mono clips.
 */
using Tallbrook.ContentBuilder.Sounds;
using Tallbrook.Engine.Audio;

namespace Tallbrook.ContentBuilder.Tests;

public sealed class SynthesizerTests : IDisposable
{
    private const string Beep = """{ "beep": [ { "wave": "sine", "decay": 0.3 } ] }""";

    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tallbrook-");

    public void Dispose() => m_folder.Delete(recursive: true);

    [Theory]
    [InlineData("A4", 440)]
    [InlineData("Bb3", 233.08)]
    [InlineData("F#5", 739.99)]
    [InlineData("523.25", 523.25)]
    public void A_plucked_string_and_a_sine_are_in_tune(string note, double frequency)
    {
        foreach (string wave in (string[])["sine", "pluck"])
        {
            AudioClip clip = Render($$"""{ "layers": [ { "tones": [ { "wave": "{{wave}}", "decay": 2 } ], "notes": "{{note}}" } ] }""");
            // The note must be stronger than what lies half a percent, about 9 cents, to either
            // side, which pins the pitch down more closely than that.
            double flat = Strength(clip, frequency * 0.995);
            double sharp = Strength(clip, frequency * 1.005);
            Assert.True(Strength(clip, frequency) > Math.Max(flat, sharp), $"{wave} {note}");
            // Half a percent off is still near the peak and must be far above what lies 10 %
            // lower; noise without a pitch would fail here.
            Assert.True(flat > 10 * Strength(clip, frequency * 0.9), $"{wave} {note}");
        }
    }

    [Fact]
    public void Notes_come_at_their_beats_and_all_sounds_are_equally_loud()
    {
        AudioClip quiet = Render("""{ "tempo": 120, "layers": [ { "instrument": "beep", "notes": "A4 . . A4", "at": [1], "volume": 0.01 } ] }""");
        AudioClip loud = Render("""{ "tempo": 120, "layers": [ { "instrument": "beep", "notes": "A4 . . A4", "at": [1], "volume": 4 } ] }""");

        // Volumes of 0.01 and 4 give identical samples, because a clip is brought to its loudness
        // after its layer has been mixed.
        Assert.True(quiet.Samples.SequenceEqual(loud.Samples));
        // At 120 beats a minute a beat is 0.5 s, or 24000 frames at 48 kHz. The first note comes
        // at beat 1, and as each "." takes a beat, the second one comes at beat 4, frame 96000.
        Assert.Equal(24000, FirstSoundAfter(quiet, 0), 50.0);
        Assert.Equal(96000, FirstSoundAfter(quiet, 60000), 50.0);
        Assert.Equal((0, 0), (quiet.Samples[0], quiet.Samples[^1]));
    }

    [Fact]
    public void A_sound_that_wants_to_be_too_loud_stays_below_full_scale()
    {
        AudioClip clip = Render("""{ "level": 20, "layers": [ { "instrument": "beep", "notes": "A4" } ] }""");

        // Without the cast to int, Math.Abs would throw on the sample -32768.
        Assert.InRange(clip.Samples.ToArray().Max(static sample => Math.Abs((int)sample)), 0.8 * short.MaxValue, 0.91 * short.MaxValue);
    }

    [Fact]
    public void A_loop_is_as_long_as_its_beats_and_begins_with_what_its_end_left()
    {
        AudioClip clip = Render("""{ "tempo": 120, "loopBeats": 2, "layers": [ { "instrument": "beep", "notes": "A4", "at": [1.9] } ] }""");

        // Two beats last 1 s. The note starts at 1.9 beats, or 0.95 s, so most of its decay runs
        // past the end and has to be mixed into the beginning.
        Assert.Equal(48000, clip.FrameCount);
        // One sample alone could be a zero crossing. A period of 440 Hz is about 109 frames, so 20
        // frames on the wave has moved away from it.
        Assert.True(Math.Abs((int)clip.Samples[0]) + Math.Abs((int)clip.Samples[20]) > 500);
        // The remainder pairs the last sample with the first, so a click at the seam fails too.
        for (int i = 0; i < clip.FrameCount; i++)
            Assert.InRange(clip.Samples[(i + 1) % clip.FrameCount] - clip.Samples[i], -2000, 2000);
    }

    [Fact]
    public void A_stereo_sound_survives_its_file()
    {
        AudioClip clip = Render("""{ "stereo": true, "layers": [ { "instrument": "beep", "notes": "A4", "pan": 0.5 } ] }""");
        string path = Path.Combine(m_folder.FullName, "beep.wav");
        // The stream has to be closed before the file is read back.
        using (FileStream stream = File.Create(path))
            WavFile.Write(stream, clip);
        AudioClip read = WavFile.Read("beep", path);

        Assert.Equal((2, 48000), (read.Channels, read.SampleRate));
        Assert.True(clip.Samples.SequenceEqual(read.Samples));
        string cutOff = Path.Combine(m_folder.FullName, "cut_off.wav");
        File.WriteAllBytes(cutOff, File.ReadAllBytes(path)[..1000]);
        Assert.Throws<InvalidDataException>(() => WavFile.Read("cut_off", cutOff));
    }

    [Theory]
    [InlineData("""{ "layers": [ { "notes": "A4" } ] }""", 1, "layers[0]", "either an instrument or tones")]
    [InlineData("{ \"layers\": [\n{ \"instrument\": \"horn\", \"notes\": \"A4\" } ] }", 2, "layers[0].instrument", "no instrument 'horn'")]
    [InlineData("{ \"layers\": [\n{ \"instrument\": \"beep\",\n\"notes\": \"A4 H4\" } ] }", 3, "layers[0].notes", "'H4' is no note")]
    [InlineData("{ \"layers\": [ { \"instrument\": \"beep\", \"notes\": \"A4\", \"volume\": 9 } ] }", 1, "layers[0].volume", "9 is not between 0 and 4")]
    [InlineData("{\n\"colour\": 1 }", 2, "colour", "colour")]
    [InlineData("{ \"layers\": [] }", 1, "layers", "no layer")]
    [InlineData("{ \"layers\": [ { \"tones\": [ { \"wave\": \"square\" } ], \"notes\": \"A4\" } ] }", 1, "layers[0].tones[0].wave", "")]
    [InlineData("{ \"layers\": [ {]", 1, "layers[0]", "']'")]
    public void A_mistake_is_named_by_file_line_and_field(string patch, int line, string field, string problem)
    {
        PatchException exception = Assert.Throws<PatchException>(() => Render(patch));
        Assert.Equal(("patch.json", line, field), (Path.GetFileName(exception.File), exception.Line, exception.Field));
        Assert.Contains(problem, exception.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void A_mistake_in_the_instruments_is_found_there()
    {
        // The patch is faulty as well, having no layer, but the mistake in the instruments is the
        // one reported.
        PatchException exception = Assert.Throws<PatchException>(
            () => Render("""{ "layers": [] }""", """{ "beep": [ { "wave": "sine", "decay": "long" } ] }"""));
        Assert.Equal(("instruments.json", "beep[0].decay"), (Path.GetFileName(exception.File), exception.Field));
    }

    private static int FirstSoundAfter(AudioClip clip, int frame)
    {
        ReadOnlySpan<short> samples = clip.Samples[frame..];
        // If nothing but silence follows, the search returns -1 and the result is frame - 1, which
        // lies outside the tolerance of the callers.
        return frame + samples.IndexOfAnyExceptInRange((short)-100, (short)100);
    }

    /// <summary>How much of the frequency is in the clip's first third of a second.</summary>
    private static double Strength(AudioClip clip, double frequency)
    {
        const int Frames = 16000;
        double sine = 0;
        double cosine = 0;
        for (int i = 0; i < Frames; i++)
        {
            // Fading the stretch in and out keeps its cut edges from smearing strength onto
            // neighbouring frequencies.
            double window = Math.Pow(Math.Sin(Math.PI * i / Frames), 2);
            (double s, double c) = Math.SinCos(Math.Tau * frequency * i / clip.SampleRate);
            sine += s * window * clip.Samples[i];
            cosine += c * window * clip.Samples[i];
        }

        // Taking sine and cosine together makes the result independent of the wave's phase.
        return Math.Sqrt(sine * sine + cosine * cosine);
    }

    private AudioClip Render(string patch, string instruments = Beep)
    {
        string patchFile = Path.Combine(m_folder.FullName, "patch.json");
        string instrumentsFile = Path.Combine(m_folder.FullName, "instruments.json");
        File.WriteAllText(patchFile, patch);
        File.WriteAllText(instrumentsFile, instruments);
        return Synthesizer.Render(patchFile, instrumentsFile);
    }
}
