using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Tween;

/// <summary>Lets designer data play the animation group that refers to the asset.</summary>
public sealed class AnimationGroupReferenceAsset : DataAsset
{
    /// <summary>Null while no such group is in the scene.</summary>
    public AnimationGroup? Group { get; internal set; }

    public void Animate(bool @in)
    {
        if (@in)
            AnimateIn();
        else
            AnimateOut();
    }

    [DesignerCallable]
    public void AnimateIn() => Group?.AnimateIn();

    [DesignerCallable]
    public void AnimateOut() => Group?.AnimateOut();
}
