namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>How loud samples are to the ear.</summary>
internal static class Loudness
{
    /// <summary>About as long as the ear sums up a sound.</summary>
    private const double WindowSeconds = 0.2;

    /// <summary>The loudest fifth of a second in decibels, where 0 is a full-scale sine of 1 kHz.</summary>
    public static double Measure(float[][] channels, int sampleRate)
    {
        int window = (int)(WindowSeconds * sampleRate);
        double[] power = new double[channels[0].Length + window];
        foreach (float[] samples in channels)
            AddWeightedPower(samples, power, sampleRate);

        double sum = 0.0;
        double loudest = 0.0;
        for (int i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i >= window ? power[i - window] : 0.0);
            loudest = Math.Max(loudest, sum);
        }

        return 10.0 * Math.Log10(2.0 * loudest / (window * channels.Length) + 1e-12);
    }

    /// <summary>Less bass and a little more treble, as ears and small speakers have it.</summary>
    private static void AddWeightedPower(float[] samples, double[] power, int sampleRate)
    {
        double bass = 1.0 - Math.Exp(-Math.Tau * 120.0 / sampleRate);
        double treble = 1.0 - Math.Exp(-Math.Tau * 1700.0 / sampleRate);
        double low = 0.0;
        double dull = 0.0;
        for (int i = 0; i < samples.Length; i++)
        {
            low += bass * (samples[i] - low);
            double lean = samples[i] - low;
            dull += treble * (lean - dull);
            double weighted = lean + 0.58 * (lean - dull);
            power[i] += weighted * weighted;
        }
    }
}
