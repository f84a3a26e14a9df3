namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>A room: echoes side by side that lose their highs, blurred by all-pass filters one after the other.</summary>
internal static class Reverb
{
    // No length is a multiple of another, or the room would ring like a pipe.
    private static readonly double[] s_echoSeconds = [0.0253, 0.0269, 0.0290, 0.0307, 0.0322, 0.0338, 0.0353, 0.0367];
    private static readonly double[] s_blurSeconds = [0.0126, 0.0100, 0.0077, 0.0051];

    /// <param name="size">Factor on the room's lengths; two sides that differ a little sound wide.</param>
    public static void AddTo(float[] samples, ReverbPatch patch, int sampleRate, double size)
    {
        float[] room = new float[samples.Length];
        foreach (double seconds in s_echoSeconds)
            AddEchoes(samples, room, seconds * size, patch.Seconds, sampleRate);
        foreach (double seconds in s_blurSeconds)
            Blur(room, (int)(seconds * size * sampleRate));
        for (int i = 0; i < samples.Length; i++)
            samples[i] += room[i] * patch.Volume;
    }

    private static void AddEchoes(float[] samples, float[] room, double delaySeconds, double decaySeconds, int sampleRate)
    {
        const float Dulling = 0.35f;
        float kept = (float)Math.Pow(10.0, -3.0 * delaySeconds / decaySeconds);
        // Makes the whole room as strong as the sound itself, however long it rings.
        float volume = MathF.Sqrt((1f - kept * kept) / s_echoSeconds.Length);
        float[] delay = new float[(int)(delaySeconds * sampleRate)];
        float dull = 0f;
        for (int i = 0; i < samples.Length; i++)
        {
            float echo = delay[i % delay.Length];
            dull = float.Lerp(echo, dull, Dulling);
            delay[i % delay.Length] = samples[i] + dull * kept;
            room[i] += echo * volume;
        }
    }

    private static void Blur(float[] room, int length)
    {
        float[] delay = new float[length];
        for (int i = 0; i < room.Length; i++)
        {
            float echo = delay[i % length];
            float input = room[i] + 0.5f * echo;
            delay[i % length] = input;
            room[i] = echo - 0.5f * input;
        }
    }
}
