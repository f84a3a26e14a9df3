using System.Globalization;
using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>Questions to an event that may be missing.</summary>
public static class ZivavavEventExtensions
{
    public static int GetMaxProgress(this ZivavavEvent? definition) => definition?.Steps[^1].EndProgress ?? 0;

    /// <summary>From the maximum on, it is the last one.</summary>
    public static ZivavavStep GetStep(this ZivavavEvent? definition, int progress) =>
        definition?.Steps[definition.GetStepIndex(progress)] ?? new ZivavavStep(0, []);

    /// <inheritdoc cref="GetStep"/>
    public static int GetStepIndex(this ZivavavEvent definition, int progress)
    {
        int clamped = Math.Min(progress, definition.GetMaxProgress() - 1);
        int index = definition.Steps.FindIndex(step => step.StartProgress <= clamped && clamped < step.EndProgress);
        return index >= 0 ? index : throw new InvalidOperationException($"No step found for progress: {clamped}");
    }

    public static bool HasNextStep(this ZivavavEvent? definition, int progress) => definition is not null && progress < definition.GetMaxProgress();

    public static bool IsExpired(this ZivavavEvent? definition) => definition is null || definition.GetOwnEnd() <= MainZivavavController.Now;

    /// <summary>Whether it was begun in a window that is still open.</summary>
    public static bool IsPlayed(this ZivavavEvent? definition) => definition is null || GetStoredEnd(definition) > MainZivavavController.Now;

    public static void SetPlayed(this ZivavavEvent definition) =>
        Config.Set(definition.GetPlayedKey(), definition.GetEnd().ToString(CultureInfo.InvariantCulture));

    public static void ResetPlayed(this ZivavavEvent definition) => Config.Delete(definition.GetPlayedKey());

    public static string GetPlayedKey(this ZivavavEvent definition) => "zivavav_event_played_" + definition.Id;

    /// <summary>Of the present window.</summary>
    public static DateTime GetEnd(this ZivavavEvent definition)
    {
        definition.GetEventDates(out _, out DateTime end);
        return end;
    }

    /// <summary>The active event ends with the window in which it began.</summary>
    public static DateTime GetOwnEnd(this ZivavavEvent definition) =>
        (definition.Id == MainZivavavController.ActiveEventId ? GetStoredEnd(definition) : null) ?? definition.GetEnd();

    /// <summary>One that lies behind the present window was stored while the clock was ahead, and counts as long past.</summary>
    private static DateTime? GetStoredEnd(ZivavavEvent definition) => Config.Get<string>(definition.GetPlayedKey()) is { } text
        ? DateTime.TryParse(text, CultureInfo.InvariantCulture, out DateTime end) && end <= definition.GetEnd() ? end : DateTime.MinValue
        : null;
}
