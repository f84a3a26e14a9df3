namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>A state-variable filter, which stays stable however its frequency moves.</summary>
internal sealed class Filter(FilterPatch patch, int sampleRate)
{
    public void Apply(float[] samples)
    {
        double damping = 1.0 / patch.Resonance;
        double low = 0.0;
        double band = 0.0;
        double g = 0.0;
        for (int i = 0; i < samples.Length; i++)
        {
            // Moving the frequency sixteen samples at a time can't be heard and saves most of the work.
            if (i % 16 == 0)
                g = Math.Tan(Math.PI * Math.Min(FrequencyAt((double)i / sampleRate), 0.49 * sampleRate) / sampleRate);
            double high = (samples[i] - (g + damping) * band - low) / (1.0 + g * (g + damping));
            double bandNow = band + g * high;
            double lowNow = low + g * bandNow;
            band = bandNow + g * high;
            low = lowNow + g * bandNow;
            samples[i] = (float)(patch.Kind switch
            {
                FilterKind.Low => lowNow,
                FilterKind.High => high,
                _ => damping * bandNow,
            });
        }
    }

    private double FrequencyAt(double time) => patch.ToHz is { } toHz
        ? patch.Hz * Math.Pow(toHz / patch.Hz, Math.Min(1.0, time / patch.Seconds))
        : patch.Hz;
}
