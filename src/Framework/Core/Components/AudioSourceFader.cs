/*
 * Moves the volume of a source towards a target a little each frame. Setting a volume switches on
 * both the source and this component; the update switches the component off again on arrival, so
 * it costs nothing between fades. A new target during a fade starts from the volume reached so
 * far.
 */
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Fades a sound in and out. A source that has become silent is switched off.</summary>
public sealed class AudioSourceFader : Component
{
    private const float ShareOfWayPerSecond = 20f;
    private const float SmallestStep = 0.0001f;
    private const float Silence = 0.001f;

    private float m_targetVolume;
    private float m_currentVolume;

    public AudioSource Source { get; set; } = null!;

    public float OnVolume { get; set; } = 1f;

    public float OffVolume { get; set; }

    public void Fade(bool isOn) => SetVolume(isOn ? OnVolume : OffVolume);

    public void SetVolume(float volume)
    {
        m_targetVolume = volume;
        Source.Enabled = true;
        Enabled = true;
    }

    protected override void OnCreated()
    {
        m_targetVolume = m_currentVolume = Source.Volume;
        Enabled = false;
    }

    protected override void OnUpdate()
    {
        // Covers a share of what is left: a frame of 0.01 s takes 20 %, so 0 to 1 goes 0.2, 0.36.
        // The cap keeps frames above 0.05 s from overshooting.
        m_currentVolume = float.Lerp(m_currentVolume, m_targetVolume, Math.Min(EngineHost.Current.Clock.DeltaTime * ShareOfWayPerSecond, 1f));
        // Shrinking steps would hardly ever arrive, so the last bit is jumped.
        if (MathF.Abs(m_currentVolume - m_targetVolume) < SmallestStep)
        {
            m_currentVolume = m_targetVolume;
            Enabled = false;
            if (m_targetVolume < Silence)
                Source.Enabled = false;
        }

        Source.Volume = m_currentVolume;
    }
}
