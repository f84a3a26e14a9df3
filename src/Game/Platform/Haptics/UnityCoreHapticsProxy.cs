/*
 * Passes haptic calls on to the engine registered for the device, so callers needn't check whether
 * there is one. The engine is looked up anew for each call and not kept here. Without one, the
 * calls do nothing and the question for support is answered with false.
 */
using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>The haptics engine of an Apple device. Intensity and sharpness reach from 0 to 1.</summary>
public interface IHapticsEngine
{
    void Initialize();

    void CreateEngine();

    bool SupportsCoreHaptics();

    void PlayTransientHaptics(float intensity, float sharpness);

    void PlayContinuousHaptics(float intensity, float sharpness, float duration);

    void PlayHapticsFromJSON(string str);

    void PlayHapticsFromFile(string pathFromStreamingAssets);
}

/// <summary>Leads to the device's <see cref="IHapticsEngine"/>; where there is none, nothing is felt.</summary>
public static class UnityCoreHapticsProxy
{
    /// <summary>
    /// Null if none is registered; the members then skip their call. Arguments are passed on
    /// unchanged, so keeping intensity and sharpness in range is up to the caller.
    /// </summary>
    private static IHapticsEngine? Engine => DI.TryResolve<IHapticsEngine>(out IHapticsEngine? engine) ? engine : null;

    [PublicAPI]
    public static void Initialize() => Engine?.Initialize();

    [PublicAPI]
    public static void CreateEngine() => Engine?.CreateEngine();

    /// <summary>
    /// False can mean that there is no engine or that the engine itself says no.
    /// </summary>
    public static bool SupportsCoreHaptics() => Engine?.SupportsCoreHaptics() ?? false;

    public static void PlayTransientHaptics(float intensity, float sharpness) => Engine?.PlayTransientHaptics(intensity, sharpness);

    [PublicAPI]
    public static void PlayContinuousHaptics(float intensity, float sharpness, float duration) =>
        Engine?.PlayContinuousHaptics(intensity, sharpness, duration);

    public static void PlayHapticsFromJSON(string str) => Engine?.PlayHapticsFromJSON(str);

    [PublicAPI]
    public static void PlayHapticsFromFile(string pathFromStreamingAssets) => Engine?.PlayHapticsFromFile(pathFromStreamingAssets);
}
