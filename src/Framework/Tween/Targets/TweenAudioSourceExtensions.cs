/*
 * Tweens an audio source's volume through PropertyTween, starting from the volume at the call.
 */
using System.Numerics;
using Tallbrook.Engine.Audio;

namespace Tallbrook.Framework.Tween;

public static class TweenAudioSourceExtensions
{
    /// <summary>
    /// The number fills all four components; the setter reads X.
    /// </summary>
    public static TweenHandle JTVolume(this AudioSource audioSource, float targetVolume, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(audioSource, new Vector4(audioSource.Volume), new Vector4(targetVolume), duration, ease,
            static (in cp, in _, _, current) => ((AudioSource)cp.Context1!).Volume = current.X);
}
