/*
 * Turns each call except SupportsCoreHaptics into one line of text in Calls, in the order of the
 * calls, and plays nothing.
 */
using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

/// <summary>Notes what an Apple device would have been asked to play.</summary>
public sealed class RecordingHapticsEngine : IHapticsEngine
{
    public Recording<string> Calls { get; } = new();

    public void Initialize() => Calls.Add("initialize");

    public void CreateEngine() => Calls.Add("create");

    public bool SupportsCoreHaptics() => true;

    /// <summary>
    /// The invariant culture keeps the text the same on every computer: 0.5 and 1 give "tap 0.5 1",
    /// never "0,5".
    /// </summary>
    public void PlayTransientHaptics(float intensity, float sharpness) => Calls.Add(FormattableString.Invariant($"tap {intensity} {sharpness}"));

    public void PlayContinuousHaptics(float intensity, float sharpness, float duration) =>
        Calls.Add(FormattableString.Invariant($"buzz {intensity} {sharpness} {duration}"));

    /// <summary>
    /// Noted as it comes, without a word in front as the other calls have.
    /// </summary>
    public void PlayHapticsFromJSON(string str) => Calls.Add(str);

    public void PlayHapticsFromFile(string pathFromStreamingAssets) => Calls.Add($"file {pathFromStreamingAssets}");
}
