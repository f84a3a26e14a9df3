/*
 * Builds a wet signal beside the dry one and mixes it in at the end. AddTo sends the dry samples
 * through parallel combs, which sum their echoes in one buffer, then blurs that buffer in place,
 * one pass after the other. The dry samples change only in the last loop, so each comb hears the
 * same input. Nothing is lengthened: echoes past the end of the array are lost.
 */
namespace Tallbrook.Engine.Audio.Synth;

/// <summary>A small room: four echoes side by side that lose their highs, blurred by two all-pass filters.</summary>
internal static class Reverb
{
    private static readonly double[] s_combSeconds = [0.0297, 0.0371, 0.0411, 0.0437];
    private static readonly double[] s_blurSeconds = [0.0050, 0.0017];

    /// <param name="spread">Factor on the room's size; two sides that differ a little sound wide.</param>
    public static void AddTo(float[] samples, ReverbPatch patch, int sampleRate, double spread)
    {
        float[] wet = new float[samples.Length];
        foreach (double seconds in s_combSeconds)
            AddComb(samples, wet, seconds * spread, patch.Seconds, sampleRate);
        foreach (double seconds in s_blurSeconds)
            Blur(wet, (int)(seconds * spread * sampleRate));
        for (int i = 0; i < samples.Length; i++)
            samples[i] += wet[i] * patch.Volume / s_combSeconds.Length;
    }

    private static void AddComb(float[] samples, float[] wet, double delaySeconds, double decay, int sampleRate)
    {
        const float Dulling = 0.35f;
        // Makes repeats fade to a thousandth after decay seconds, before dulling: 0.0297 s with a
        // decay of 1 s gives about 0.81 per round.
        float loss = (float)Math.Pow(10.0, -3.0 * delaySeconds / decay);
        float[] delay = new float[(int)(delaySeconds * sampleRate)];
        float dull = 0f;
        for (int i = 0; i < samples.Length; i++)
        {
            float echo = delay[i % delay.Length];
            dull = float.Lerp(echo, dull, Dulling);
            // The slot must be read before this write, since it holds the value from one delay
            // length ago.
            delay[i % delay.Length] = samples[i] + dull * loss;
            wet[i] += echo;
        }
    }

    private static void Blur(float[] wet, int length)
    {
        float[] delay = new float[length];
        for (int i = 0; i < wet.Length; i++)
        {
            float echo = delay[i % length];
            float input = wet[i] + 0.5f * echo;
            delay[i % length] = input;
            // Using 0.5 in both places keeps all frequencies equally strong: a lone 1 leaves as
            // -0.5, then 0.75 one length later.
            wet[i] = echo - 0.5f * input;
        }
    }
}
