/*
 * Implements a property for one component type through two delegates; Read and Write cast, so the
 * target must be a T, as FindTarget returns.
 */
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Animation;

internal class AnimatedProperty<T>(PropertyKind kind, int size, Func<T, AnimatedValue> read, Action<T, AnimatedValue> write)
    : AnimatedProperty(kind, size)
    where T : Component
{
    public override Component? FindTarget(SceneObject sceneObject) => sceneObject.GetComponent<T>();

    public override AnimatedValue Read(Component target) => read((T)target);

    public override void Write(Component target, in AnimatedValue value) => write((T)target, value);
}
