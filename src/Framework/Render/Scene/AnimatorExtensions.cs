using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Render;

/// <summary>For animators that may lack what they are asked for.</summary>
public static class AnimatorExtensions
{
    private const float Tolerance = 0.0001f;

    /// <param name="hash">From <see cref="AnimatorHash.Of"/>.</param>
    public static bool HasTrigger(this Animator animator, int hash) => animator.HasParameter(hash, AnimatorParameterType.Trigger);

    /// <inheritdoc cref="HasTrigger"/>
    public static bool HasInt(this Animator animator, int hash) => animator.HasParameter(hash, AnimatorParameterType.Int);

    /// <returns>Whether the animator has the trigger.</returns>
    /// <inheritdoc cref="HasTrigger"/>
    public static bool TrySetTrigger(this Animator animator, int hash)
    {
        bool exists = animator.HasTrigger(hash);
        if (exists)
            animator.SetTrigger(hash);
        return exists;
    }

    /// <returns>Whether the animator has the number.</returns>
    /// <inheritdoc cref="HasTrigger"/>
    public static bool TrySetInt(this Animator animator, int hash, int value)
    {
        bool exists = animator.HasInt(hash);
        if (exists)
            animator.SetInt(hash, value);
        return exists;
    }

    /// <summary>
    /// Waits until the first layer's state has played the given share of its length, began anew or gave way to another.
    /// A change of state asked for just before counts.
    /// </summary>
    public static async Promise WaitForCurrentStateAsync(this Animator animator, float normalizedTime)
    {
        await Promise.NextFrame();
        await Promise.NextFrame();
        float last = float.MinValue;
        while (animator.Exists())
        {
            float time = animator.GetState().NormalizedTime;
            if (time >= normalizedTime - Tolerance || time < last - Tolerance)
                return;
            last = time;
            await Promise.NextFrame();
        }
    }
}
