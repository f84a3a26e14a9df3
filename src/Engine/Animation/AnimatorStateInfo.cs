namespace Tallbrook.Engine.Animation;

/// <param name="Hash"><see cref="AnimatorHash"/> of the state's name.</param>
/// <param name="NormalizedTime">
/// Time in the state as a share of its length. It grows past 1 in a loop and stays at 1 after the end of any other clip.
/// </param>
/// <param name="Length">Seconds that the clip takes at the animator's speed of 1.</param>
public readonly record struct AnimatorStateInfo(int Hash, float NormalizedTime, float Length, bool IsLooping);
