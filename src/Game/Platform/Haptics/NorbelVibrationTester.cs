/*
 * Keeps a length and a strength for one vibration, which two setters clamp, store and show as
 * text, and plays them together on the Android motor. The setters may come in any order or not at
 * all, as both values start with a default.
 */
using System.Globalization;
using JetBrains.Annotations;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Platform;

/// <summary>Lets designers feel one shot of any length and strength.</summary>
public sealed class NorbelVibrationTester : Component
{
    private int m_milliseconds = 100;
    private int m_amplitude = 128;

    public UiText MsText { get; set; } = null!;

    public UiText AmpText { get; set; } = null!;

    [PublicAPI]
    public void SetMilliseconds(float ms)
    {
        m_milliseconds = (int)Math.Clamp(ms, 0f, 500f);
        MsText.Text = m_milliseconds.ToString(CultureInfo.InvariantCulture);
    }

    [PublicAPI]
    public void SetAmplitude(float amp)
    {
        // The cast drops the fraction: 254.9 gives 254, and the upper bound of 255.5 gives 255.
        m_amplitude = (int)Math.Clamp(amp, 0f, 255.5f);
        AmpText.Text = m_amplitude.ToString(CultureInfo.InvariantCulture);
    }

    [PublicAPI]
    public void VibrateTransient() => NorbelAndroidVibration.Vibrate(m_milliseconds, m_amplitude);
}
