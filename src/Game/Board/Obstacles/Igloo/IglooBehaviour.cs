/*
 * Defines the pooled puppet of an igloo and stores this otherwise empty component as its custom
 * reference, which marks it.
 */
using Tallbrook.Board.View;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>Marks the puppet of an igloo.</summary>
public sealed class IglooBehaviour : Component
{
    [BoardPool(capacity: 2)]
    public static readonly PoolTemplate Template = PuppetRig.Pooled("igloo", static helper =>
        helper.PoolObject!.CustomReferences = [helper.SceneObject.AddComponent<IglooBehaviour>()]);
}
