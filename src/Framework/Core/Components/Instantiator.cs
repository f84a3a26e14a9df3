using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

public sealed class Instantiator : Component
{
    public Template Prefab { get; set; } = null!;

    /// <summary>Seconds that an instance lives; without a positive number it stays.</summary>
    public float DestroyAfter { get; set; } = -1f;

    /// <summary>Whether one is made when the component is created.</summary>
    public bool OnAwake { get; set; }

    public void Instantiate()
    {
        SceneObject instance = Prefab.Instantiate();
        if (DestroyAfter > 0f)
            instance.Destroy(DestroyAfter);
    }

    protected override void OnCreated()
    {
        if (OnAwake)
            Instantiate();
    }
}
