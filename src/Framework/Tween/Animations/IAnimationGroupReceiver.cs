namespace Tallbrook.Framework.Tween;

/// <summary>
/// A component that follows the <see cref="AnimationGroup"/> on its object or on one above. Only active objects are told.
/// </summary>
public interface IAnimationGroupReceiver
{
    void OnAnimationGroupInStart()
    {
    }

    void OnAnimationGroupInCompleted()
    {
    }

    void OnAnimationGroupOutStart()
    {
    }

    void OnAnimationGroupOutCompleted()
    {
    }
}
