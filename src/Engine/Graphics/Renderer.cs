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

    /// <summary>Drawn one after the other. Shared with whoever else uses them: a change shows on all of them.</summary>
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

    public abstract Bounds LocalBounds { get; }

    public Bounds Bounds => LocalBounds.Transform(Transform.LocalToWorld);

    /// <summary>Whether some camera drew the renderer in the last picture.</summary>
    public bool IsVisible { get; internal set; }

    /// <summary>Hands the geometry for one of the <see cref="Materials"/> to the painter.</summary>
    protected internal abstract void Paint(Painter painter, int materialIndex);
}
