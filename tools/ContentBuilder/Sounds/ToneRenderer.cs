namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>Sounds one tone of an instrument for one note.</summary>
internal static class ToneRenderer
{
    /// <summary>Natural logarithm of 60 decibels.</summary>
    private const double SixtyDecibels = 6.9078;

    /// <summary>How much longer than its fall by 60 decibels a tone is followed.</summary>
    private const double TailFactor = 1.3;

    /// <param name="heldSeconds">Until the note is let go; only a sustained tone cares.</param>
    public static float[] Render(TonePatch tone, double frequency, double heldSeconds, int sampleRate, int seed)
    {
        frequency *= tone.Ratio;
        double seconds = tone.Sustain > 0f
            ? Math.Max(heldSeconds, tone.Attack) + tone.Release * TailFactor
            : tone.Attack + tone.Decay * TailFactor;
        float[] samples = new float[(int)(seconds * sampleRate)];
        if (tone.Wave == Wave.Pluck)
            PluckString(samples, frequency, tone.Decay, sampleRate, new Random(seed));
        else
            Oscillate(samples, tone, frequency, sampleRate, new Random(seed));
        if (tone.Filter is not null)
            new Filter(tone.Filter, sampleRate).Apply(samples);

        for (int i = 0; i < samples.Length; i++)
            samples[i] *= tone.Volume * Envelope(tone, (double)i / sampleRate, heldSeconds);
        return [.. new float[(int)(tone.Delay * sampleRate)], .. samples];
    }

    private static void Oscillate(float[] samples, TonePatch tone, double frequency, int sampleRate, Random random)
    {
        double phase = 0.0;
        double fmPhase = 0.0;
        for (int i = 0; i < samples.Length; i++)
        {
            double time = (double)i / sampleRate;
            samples[i] = (float)(tone.Wave switch
            {
                Wave.Sine => Math.Sin(phase * Math.Tau),
                Wave.Triangle => 1.0 - 4.0 * Math.Abs((phase + 0.25) % 1.0 - 0.5),
                Wave.Fm => Math.Sin(phase * Math.Tau
                    + tone.FmDepth * Math.Exp(-SixtyDecibels * time / tone.FmDecay) * Math.Sin(fmPhase * Math.Tau)),
                _ => random.NextDouble() * 2.0 - 1.0,
            });
            double step = frequency * SlideFactor(tone.Slide, time) / sampleRate;
            phase = (phase + step) % 1.0;
            fmPhase = (fmPhase + step * tone.FmRatio) % 1.0;
        }
    }

    private static double SlideFactor(SlidePatch? slide, double time)
    {
        if (slide is null || time >= slide.Seconds)
            return 1.0;
        double left = 1.0 - time / slide.Seconds;
        return Math.Pow(2.0, slide.Semitones * left * left / 12.0);
    }

    /// <summary>A burst of noise runs round a delay as long as one wave and loses its edge on the way.</summary>
    private static void PluckString(float[] samples, double frequency, double decay, int sampleRate, Random random)
    {
        // The averaging below delays by half a sample; an all-pass filter makes up the fraction, or high notes would be off.
        double period = sampleRate / frequency - 0.5;
        int length = Math.Max(2, (int)(period - 0.1));
        double fraction = period - length;
        double allPass = (1.0 - fraction) / (1.0 + fraction);
        double loss = Math.Exp(-SixtyDecibels / (frequency * decay));
        double[] wave = new double[length];
        for (int i = 0; i < length; i++)
            wave[i] = random.NextDouble() * 2.0 - 1.0;
        double mean = wave.Average();
        for (int i = 0; i < length; i++)
            wave[i] -= mean;

        double before = 0.0;
        double averageBefore = 0.0;
        double tuned = 0.0;
        for (int i = 0; i < samples.Length; i++)
        {
            double sample = wave[i % length];
            double average = 0.5 * loss * (sample + before);
            tuned = allPass * average + averageBefore - allPass * tuned;
            (before, averageBefore) = (sample, average);
            wave[i % length] = tuned;
            samples[i] = (float)sample;
        }
    }

    private static float Envelope(TonePatch tone, double time, double heldSeconds)
    {
        double level = Math.Min(1.0, time / tone.Attack);
        // The string of a pluck dies away by itself.
        if (tone.Wave != Wave.Pluck)
            level *= tone.Sustain + (1.0 - tone.Sustain) * Math.Exp(-SixtyDecibels * Math.Max(0.0, time - tone.Attack) / tone.Decay);
        if (tone.Sustain > 0f && time > heldSeconds)
            level *= Math.Exp(-SixtyDecibels * (time - heldSeconds) / tone.Release);
        return (float)level;
    }
}
