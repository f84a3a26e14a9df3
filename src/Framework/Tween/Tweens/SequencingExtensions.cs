using System.Numerics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tween;

public static class SequencingExtensions
{
    /// <summary>Has the next tween wait until the previous one has ended. Both were made in this frame.</summary>
    public static TweenHandle ContinueWith(this TweenHandle previous, TweenHandle next)
    {
        TweenManager manager = DI.Resolve<TweenManager>();
        return next.SetDelay(manager.GetDelay(next) + manager.GetTotalDuration(previous));
    }

    /// <summary>A tween that does nothing but last as long as the given one, its delay included, and some seconds more.</summary>
    public static TweenHandle Wait(this TweenHandle handle, float seconds)
    {
        TweenManager manager = DI.Resolve<TweenManager>();
        return manager.Add(
            Vector4.Zero, Vector4.One, manager.GetTotalDuration(handle) + seconds, JTEase.Linear, JTInterpolation.Lerp, default,
            static (in _, in _, _, _) => { });
    }
}
