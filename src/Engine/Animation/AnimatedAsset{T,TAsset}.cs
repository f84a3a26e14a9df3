/*
 * Carries a component's asset reference in the Asset part of an animated value; its size is 0
 * because the value uses no numbers.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Animation;

internal sealed class AnimatedAsset<T, TAsset>(Func<T, TAsset?> read, Action<T, TAsset?> write)
    : AnimatedProperty<T>(PropertyKind.Asset, 0, c => new AnimatedValue(default, read(c)), (c, value) => write(c, (TAsset?)value.Asset))
    where T : Component
    where TAsset : EngineObject
{
    public override object LoadAsset(AssetStore assets, string name) => assets.Get<TAsset>(name);
}
