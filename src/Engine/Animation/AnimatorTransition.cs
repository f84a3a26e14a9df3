namespace Tallbrook.Engine.Animation;

/// <param name="Target">Index among the layer's states.</param>
/// <param name="HasTrigger">Whether a trigger is among the conditions.</param>
/// <param name="Exit">The share of the state's length that must have passed; a loop passes it in every round.</param>
internal sealed record AnimatorTransition(
    int Target, AnimatorCondition[] Conditions, bool HasTrigger, float? Exit, float BlendSeconds);
