using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>
/// Anything with a place in the drawing order: by camera, sorting layer, order in layer, the material's render queue,
/// distance from the camera, and at last by age.
/// </summary>
public abstract class Renderer : Component
{
    /// <summary>A place in <see cref="SortingLayers"/>.</summary>
    public int SortingLayer { get; set; }

    public int SortingOrder { get; set; }

    /// <summary>
    /// Drawn one after the other; without any, nothing is drawn. Shared with whoever else uses them: a change shows on
    /// all of them.
    /// </summary>
    public List<Material> Materials { get; } = [];

    /// <summary>The first material, or null.</summary>
    public Material? Material
    {
        get => Materials.Count > 0 ? Materials[0] : null;
        set
        {
            Materials.Clear();
            if (value is not null)
                Materials.Add(value);
        }
    }

    /// <summary>This renderer's values on top of its materials', or null.</summary>
    public PropertyBlock? PropertyBlock { get; set; }

    /// <summary>Decides whether a camera sees the renderer.</summary>
    public abstract Bounds LocalBounds { get; }

    public virtual Bounds Bounds => LocalBounds.Transform(Transform.LocalToWorld);

    /// <summary>Whether some camera drew the renderer in the last picture.</summary>
    public bool IsVisible { get; internal set; }

    /// <summary>Place in the list of the render queue.</summary>
    internal int QueueIndex { get; set; }

    /// <summary>Whether some camera has painted the renderer in the picture that is being made.</summary>
    internal bool WasPainted { get; set; }

    /// <summary>Hands the geometry for one of the <see cref="Materials"/> to the painter.</summary>
    protected internal abstract void Paint(Painter painter, int materialIndex);

    private protected override void OnRunningChanged()
    {
        if (IsRunning)
            EngineHost.Current.Display.Queue.Add(this);
        else
            EngineHost.Current.Display.Queue.Remove(this);
    }
}
