using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Scene;

/// <summary>
/// Anything with a name and an end: scene objects, components, textures, materials, data assets. References outlive
/// the object, so ask <see cref="EngineObjectExtensions.Exists"/> before using one that somebody else may destroy.
/// </summary>
public abstract class EngineObject
{
    private static int s_lastInstanceId;

    public string Name { get; set; } = "";

    /// <summary>Unique for the run of the program; never 0 and never stored.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref s_lastInstanceId);

    public bool IsDestroyed { get; private set; }

    /// <summary>True from the order to destroy until the destruction; searches skip such objects.</summary>
    internal bool IsDoomed { get; set; }

    /// <summary>True from the beginning of the destruction on.</summary>
    private protected bool IsEnding { get; private set; }

    /// <summary>Destroys the object at the end of this frame.</summary>
    public void Destroy() => Destroy(0f);

    /// <summary>Destroys the object at the end of the frame in which the game time has passed.</summary>
    public void Destroy(float afterSeconds)
    {
        if (!IsDestroyed)
            EngineHost.Current.World.DestroyLater(this, afterSeconds);
    }

    /// <summary>Destroys the object inside this call. A second call does nothing, nor does one from the object's own hooks.</summary>
    public void DestroyNow()
    {
        if (IsEnding)
            return;
        IsEnding = true;
        IsDoomed = true;
        Dismantle();
        IsDestroyed = true;
    }

    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>Ends what belongs to the object. It still counts as existing while this runs.</summary>
    private protected virtual void Dismantle()
    {
    }
}
