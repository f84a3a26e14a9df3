namespace Tallbrook.Engine.Animation;

/// <param name="Slots">The place of each of the clip's tracks in the controller's pose.</param>
/// <param name="Start">Where in the clip transitions enter, as a share of its length.</param>
/// <param name="Time">The parameter whose value is the place in the clip, in seconds; -1 lets the clip run.</param>
/// <param name="Transitions">Checked in this order.</param>
internal sealed record AnimatorState(
    string Name,
    AnimationClip Clip,
    int[] Slots,
    AnimatorFactor Speed,
    AnimatorFactor Start,
    int Time,
    AnimatorTransition[] Transitions)
{
    public int Hash { get; } = AnimatorHash.Of(Name);

    /// <summary>In seconds, at the animator's speed of 1.</summary>
    public float Duration => Speed is { Parameter: < 0, Number: > 0f } ? Clip.Length / Speed.Number : Clip.Length;
}
