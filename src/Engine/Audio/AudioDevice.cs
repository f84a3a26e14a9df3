using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Tallbrook.Engine.Platform;
using static SDL.SDL3;

namespace Tallbrook.Engine.Audio;

/// <summary>The machine's sound device, which asks the mixer for samples on a thread of its own.</summary>
internal sealed unsafe class AudioDevice : IDisposable
{
    private readonly AudioMixer m_mixer;
    private readonly float[] m_samples = new float[2048];
    private GCHandle m_self;
    private SDL_AudioStream* m_stream;
    private volatile bool m_isOneRemoved;

    private AudioDevice(AudioMixer mixer)
    {
        m_mixer = mixer;
        m_self = GCHandle.Alloc(this);
    }

    /// <returns>Null when the machine has no sound device; the log says why.</returns>
    public static AudioDevice? Open(AudioMixer mixer)
    {
        AudioDevice device = new(mixer);
        if (device.Start())
            return device;
        EngineLog.Warning($"There is no sound device; the game plays on in silence ({SDL_GetError()}).");
        device.Dispose();
        return null;
    }

    /// <summary>Says so when the last device went away since the last call. SDL itself moves on to another one.</summary>
    public void ReportLoss()
    {
        if (!m_isOneRemoved)
            return;
        m_isOneRemoved = false;
        using SDLArray<SDL_AudioDeviceID>? devices = SDL_GetAudioPlaybackDevices();
        if (devices is null || devices.Count == 0)
            EngineLog.Warning("The sound device is gone; the game plays on in silence until there is another.");
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(m_self));
        if (m_stream is not null)
        {
            // What is cut off in full swing pops; this is as long as the fade and the device's buffers.
            m_mixer.IsPaused = true;
            SDL_Delay(40);
            SDL_DestroyAudioStream(m_stream);
        }

        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        m_self.Free();
    }

    private bool Start()
    {
        // About 10 ms a request, so that a tap is heard when it is felt.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "512"u8);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return false;
        SDL_AudioSpec format = new() { format = SDL_AUDIO_F32, channels = 2, freq = AudioMixer.SampleRate };
        nint self = GCHandle.ToIntPtr(m_self);
        m_stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, self);
        return m_stream is not null && SDL_AddEventWatch(&Watch, self) && SDL_ResumeAudioStreamDevice(m_stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint self, SDL_AudioStream* stream, int bytesWanted, int bytesTotal)
    {
        var device = (AudioDevice)GCHandle.FromIntPtr(self).Target!;
        fixed (float* samples = device.m_samples)
        {
            for (int left = bytesWanted / sizeof(float); left > 0; left -= device.m_samples.Length)
            {
                int count = Math.Min(left, device.m_samples.Length);
                device.m_mixer.Fill(device.m_samples.AsSpan(0, count));
                SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
            }
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint self, SDL_Event* received)
    {
        if (received->Type == SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED && !received->adevice.recording)
            ((AudioDevice)GCHandle.FromIntPtr(self).Target!).m_isOneRemoved = true;
        return true;
    }
}
