/*
 * Hands each bool it consumes to SetActive of the listed scene objects, in list order; an empty
 * list changes nothing.
 */
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Switches scene objects on and off.</summary>
public sealed class GameObjectActiveStateConsumer : Component, IConsumer<bool>
{
    public IReadOnlyList<SceneObject> GameObjects { get; set; } = [];

    public void Consume(bool value)
    {
        foreach (SceneObject gameObject in GameObjects)
            gameObject.SetActive(value);
    }
}
