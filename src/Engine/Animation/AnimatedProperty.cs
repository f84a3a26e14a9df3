using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Animation;

/// <summary>Something about a scene object that clips can write.</summary>
internal abstract class AnimatedProperty(PropertyKind kind, int size)
{
    public PropertyKind Kind { get; } = kind;

    /// <summary>How many numbers make a value.</summary>
    public int Size { get; } = size;

    /// <summary>The component that has the property, or null.</summary>
    public abstract Component? FindTarget(SceneObject sceneObject);

    public abstract AnimatedValue Read(Component target);

    public abstract void Write(Component target, in AnimatedValue value);

    /// <summary>Finds what a track names in text, for properties that hold assets.</summary>
    public virtual object LoadAsset(AssetStore assets, string name) => throw new NotSupportedException();
}
