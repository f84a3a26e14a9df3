using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

public sealed class Destroyer : Component
{
    public EngineObject ObjectToDestroy { get; set; } = null!;

    /// <summary>Seconds from the call to the end of the object.</summary>
    public float Delay { get; set; } = 1f;

    /// <summary>Whether the time begins with the component's creation.</summary>
    public bool OnAwake { get; set; }

    /// <summary>Not to be taken for the inherited <c>Destroy</c>, which removes this component.</summary>
    public void DestroyObject() => ObjectToDestroy.Destroy(Delay);

    protected override void OnCreated()
    {
        if (OnAwake)
            DestroyObject();
    }
}
