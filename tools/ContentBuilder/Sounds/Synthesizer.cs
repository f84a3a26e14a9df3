/*
 * Mixes a patch's notes into one float array per channel and turns them into a clip of 16-bit
 * samples. Render holds the order: Perform lays the notes out with spare room at the end, echo and
 * reverb ring into that room, and a loop then folds it back onto its start. Level comes after all
 * that adds sound, because it measures the finished mix, and only then can EndInSilence judge what
 * is audible. The steps share no state but the channels, which they change or replace in place.
 */
using Tallbrook.Engine.Audio;

namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>Turns sound patches, which are text, into samples. It runs when content is built, never in the game.</summary>
internal static class Synthesizer
{
    /// <summary>Loudness of a sound with level 0, in decibels: many of them at once still leave the limiter alone.</summary>
    private const double HouseLoudness = -20.0;

    /// <summary>
    /// Level keeps peaks at or below this, so Quantize stays within a short: 0.9 * 32767 is about
    /// 29490.
    /// </summary>
    private const float HighestPeak = 0.9f;

    /// <summary>
    /// Renders one patch. The same files always give the same samples; nothing but these two files is read.
    /// </summary>
    /// <param name="instrumentsFile">The instruments that all patches share.</param>
    /// <exception cref="PatchException">Names the file, the line and the field that is wrong.</exception>
    public static AudioClip Render(string patchFile, string instrumentsFile)
    {
        SoundPatch patch = PatchReader.Read(patchFile, instrumentsFile);
        float[][] channels = Perform(patch);
        if (patch.Echo is not null)
            AddEcho(channels, patch.Echo, patch);
        if (patch.Reverb is not null)
        {
            // The second side gets a size of 1.023, so that the two reverbs differ.
            for (int side = 0; side < channels.Length; side++)
                Reverb.AddTo(channels[side], patch.Reverb, patch.SampleRate, size: 1.0 + 0.023 * side);
        }

        // Follows the effects, so that their tails are folded in too. Eight beats at tempo 120 and
        // 48000 samples a second make 192000 frames.
        if (patch.LoopBeats > 0f)
            Wrap(channels, (int)Math.Round(patch.LoopBeats * patch.BeatSeconds * patch.SampleRate));
        Level(channels, patch);
        // A loop is left out, since a fade would break the seam between its end and its beginning.
        if (patch.LoopBeats == 0f)
            EndInSilence(channels, patch.SampleRate);
        return new AudioClip(Path.GetFileNameWithoutExtension(patchFile), Quantize(channels), channels.Length, patch.SampleRate);
    }

    /// <summary>Plays every layer's notes into channels that are long enough for the effects to ring out.</summary>
    private static float[][] Perform(SoundPatch patch)
    {
        List<PlayedNote> notes = [];
        for (int layer = 0; layer < patch.Layers.Length; layer++)
            Play(patch, patch.Layers[layer], patch.Seed + layer, notes);

        double effectSeconds = (patch.Reverb?.Seconds ?? 0.0) + EchoTail(patch);
        // The end of the latest note, which needn't be the last in the list, plus the time that
        // the effects need.
        int frames = notes.Max(n => n.Frame + n.Samples.Length) + (int)(effectSeconds * patch.SampleRate);
        float[][] channels = new float[patch.Stereo ? 2 : 1][];
        for (int side = 0; side < channels.Length; side++)
        {
            channels[side] = new float[frames];
            foreach (PlayedNote note in notes)
            {
                float pan = channels.Length == 1 ? 0f : side == 0 ? -note.Pan : note.Pan;
                // Panning only turns the far side down and never raises the near one: a pan of 0.5
                // gives 0.5 on the left and 1 on the right.
                float volume = note.Volume * Math.Min(1f, 1f + pan);
                Span<float> target = channels[side].AsSpan(note.Frame, note.Samples.Length);
                for (int i = 0; i < target.Length; i++)
                    target[i] += note.Samples[i] * volume;
            }
        }

        return channels;
    }

    private static void Play(SoundPatch patch, LayerPatch layer, int seed, List<PlayedNote> notes)
    {
        // Seeded for each layer, so the looseness is the same in every build. One number is drawn
        // for each note, in order, so an added note shifts the timing of those after it.
        Random hand = new(seed);
        double stepSeconds = layer.Step * patch.BeatSeconds;
        Dictionary<(double Frequency, int Steps), float[]> rendered = [];
        foreach (float at in layer.At)
        {
            foreach (ScoreNote note in layer.Notes.Notes)
            {
                // Notes of equal pitch and length share one array within the layer, so nobody may
                // write to it afterwards.
                if (!rendered.TryGetValue((note.Frequency, note.Steps), out float[]? samples))
                {
                    samples = Sound(layer.Tones, note.Frequency, note.Steps * stepSeconds, patch.SampleRate, seed);
                    rendered.Add((note.Frequency, note.Steps), samples);
                }

                // Beats, steps and looseness add up in seconds. At tempo 120, with a layer step of
                // 0.25, step 3 of a start at beat 2 falls on 1.0 + 0.375 seconds, before any
                // looseness.
                double seconds = at * patch.BeatSeconds + note.Step * stepSeconds + hand.NextDouble() * layer.Loose;
                notes.Add(new PlayedNote((int)(seconds * patch.SampleRate), samples, layer.Volume * note.Strength, layer.Pan));
            }
        }
    }

    private static float[] Sound(TonePatch[] tones, double frequency, double heldSeconds, int sampleRate, int seed)
    {
        float[][] parts = [.. tones.Select((tone, i) => ToneRenderer.Render(tone, frequency, heldSeconds, sampleRate, seed * 31 + i))];
        float[] note = new float[parts.Max(p => p.Length)];
        foreach (float[] part in parts)
        {
            for (int i = 0; i < part.Length; i++)
                note[i] += part[i];
        }

        return note;
    }

    /// <summary>
    /// Counts the repeats until the echo has fallen by 60 decibels, a thousandth: a volume of 0.5
    /// needs 9.97, thus 10.
    /// </summary>
    private static double EchoTail(SoundPatch patch) => patch.Echo is { Volume: > 0f } echo
        ? echo.Beats * patch.BeatSeconds * Math.Ceiling(-3.0 / Math.Log10(echo.Volume))
        : 0.0;

    private static void AddEcho(float[][] channels, EchoPatch echo, SoundPatch patch)
    {
        int delay = (int)(echo.Beats * patch.BeatSeconds * patch.SampleRate);
        float[] left = channels[0];
        float[] right = channels[^1];
        // Runs forwards over its own output, so each echo is echoed again. The sides swap at each
        // repeat; in mono both names mean one array, which must be added to only once.
        for (int i = delay; i < left.Length; i++)
        {
            (float fromLeft, float fromRight) = (left[i - delay], right[i - delay]);
            left[i] += fromRight * echo.Volume;
            if (channels.Length == 2)
                right[i] += fromLeft * echo.Volume;
        }
    }

    /// <summary>Lays what goes on after the loop's end over its beginning.</summary>
    private static void Wrap(float[][] channels, int frames)
    {
        for (int side = 0; side < channels.Length; side++)
        {
            float[] loop = new float[frames];
            // The remainder lets a tail longer than the loop go round several times; a sound
            // shorter than the loop is filled up with silence.
            for (int i = 0; i < channels[side].Length; i++)
                loop[i % frames] += channels[side][i];
            channels[side] = loop;
        }
    }

    /// <summary>Brings the sound to its loudness, as far as its peaks allow.</summary>
    private static void Level(float[][] channels, SoundPatch patch)
    {
        double decibels = HouseLoudness + patch.Level - Loudness.Measure(channels, patch.SampleRate);
        float peak = channels.Max(samples => samples.Max(Math.Abs));
        // The smaller factor wins: 6 decibels too quiet asks for about 2, but a peak of 0.6 allows
        // only 1.5. All channels share it, which keeps the panning.
        float factor = Math.Min((float)Math.Pow(10.0, decibels / 20.0), HighestPeak / peak);
        foreach (float[] samples in channels)
        {
            for (int i = 0; i < samples.Length; i++)
                samples[i] *= factor;
        }
    }

    /// <summary>Cuts off what nobody hears and fades the last few milliseconds.</summary>
    private static void EndInSilence(float[][] channels, int sampleRate)
    {
        const float Inaudible = 0.0003f;
        int fade = sampleRate / 100;
        // The last audible sample of any channel decides, so all keep the same length, as Quantize
        // needs.
        int end = channels.Max(samples => Array.FindLastIndex(samples, s => Math.Abs(s) > Inaudible)) + 1;
        for (int side = 0; side < channels.Length; side++)
        {
            Array.Resize(ref channels[side], end + fade);
            // The factor reaches exactly 0 on the last sample, after 480 frames at 48000.
            for (int i = 0; i < fade; i++)
                channels[side][end + i] *= 1f - (i + 1f) / fade;
        }
    }

    private static short[] Quantize(float[][] channels)
    {
        short[] samples = new short[channels[0].Length * channels.Length];
        // Interleaves the channels: in stereo, samples 0 to 3 are left 0, right 0, left 1, right
        // 1.
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (short)MathF.Round(channels[i % channels.Length][i / channels.Length] * short.MaxValue);
        return samples;
    }

    private readonly record struct PlayedNote(int Frame, float[] Samples, float Volume, float Pan);
}
