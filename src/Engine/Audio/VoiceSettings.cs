namespace Tallbrook.Engine.Audio;

/// <summary>How a sound is played.</summary>
/// <param name="Pan">-1 is left, 1 is right.</param>
/// <param name="Pitch">Factor on the clip's own speed.</param>
internal readonly record struct VoiceSettings(float Volume, float Pan, float Pitch, bool IsLoop);
