using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Specials;

/// <summary>Kills the tweens of a list and empties it. The list stays its owner's.</summary>
public readonly struct TweenListDisposer(UList<TweenHandle> tweens) : IDisposable
{
    public void Dispose()
    {
        if (!tweens.IsValid)
            return;

        foreach (TweenHandle tween in tweens)
            tween.Kill();

        tweens.Clear();
    }
}
