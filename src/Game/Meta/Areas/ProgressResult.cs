/*
 * Holds an area's building progress; Empty has Progress 0, thus isn't completed.
 */
namespace Tallbrook.Meta;

/// <param name="Progress">From 0 to 1.</param>
public readonly record struct ProgressResult(int MaxStep, int CurrentStep, float Progress)
{
    public static ProgressResult Empty => default;

    public bool IsCompleted => Progress >= 1f;
}
