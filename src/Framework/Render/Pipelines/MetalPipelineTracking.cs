/*
 * Records the shaders of visible objects into a PipelineDescriptorCollection while the game runs.
 * BeginAsync waits for a frame, runs one pass for each kind of drawable and repeats until the
 * collection's StopTracking is set. Most passes go through Track, which makes a descriptor for
 * each material of a renderer, while sprites add only their shaders. The collection ignores what
 * it already has, so scanning the same objects again adds nothing.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Render;

/// <summary>Watches frame by frame what is drawn.</summary>
public static class MetalPipelineTracking
{
    /// <summary>
    /// Starts the loop without waiting for it; only StopTracking on the collection ends it.
    /// </summary>
    public static void Begin(PipelineDescriptorCollection collection) => BeginAsync(collection).Forget();

    /// <summary>Ends when the collection says <see cref="PipelineDescriptorCollection.StopTracking"/>.</summary>
    public static async Promise BeginAsync(PipelineDescriptorCollection collection)
    {
        while (!collection.StopTracking)
        {
            // Waits before looking, so when StopTracking is set during the wait, one more round is
            // recorded before the loop ends.
            await Promise.Yield();
            TrackMeshRenderers(collection);
            TrackSpriteRenderers(collection);
            TrackTrailRenderers(collection);
            TrackLineRenderers(collection);
            TrackParticleSystems(collection);
            TrackCanvasRenderers(collection);
        }

        // Resets the request, as otherwise the next tracking into this collection would end before
        // its first round.
        collection.StopTracking = false;
    }

    /// <summary>All renderers that no other pass looks at.</summary>
    public static void TrackMeshRenderers(PipelineDescriptorCollection collection) =>
        Track(collection, FindDrawn<Renderer>().Where(static r => r is not (SpriteRenderer or TrailEmitter or LineRenderer or ParticleSystem)));

    /// <summary>
    /// Keeps the shaders without a vertex layout; the collection pairs them with its
    /// SpriteRendererVertexLayouts when it warms up.
    /// </summary>
    public static void TrackSpriteRenderers(PipelineDescriptorCollection collection)
    {
        foreach (Material material in FindDrawn<SpriteRenderer>().SelectMany(static r => r.Materials))
            collection.TryAddSpriteRendererShader(material.Shader);
    }

    public static void TrackTrailRenderers(PipelineDescriptorCollection collection) => Track(collection, FindDrawn<TrailEmitter>());

    public static void TrackLineRenderers(PipelineDescriptorCollection collection) => Track(collection, FindDrawn<LineRenderer>());

    /// <summary>
    /// A visible system whose Count is 0 is left out until it has something to draw.
    /// </summary>
    public static void TrackParticleSystems(PipelineDescriptorCollection collection) =>
        Track(collection, FindDrawn<ParticleSystem>().Where(static system => system.Count > 0));

    public static void TrackCanvasRenderers(PipelineDescriptorCollection collection)
    {
        // Graphics are chosen by IsRunning, not by IsVisible as renderers are, and give one
        // descriptor for their single material.
        foreach (UiGraphic graphic in Find<UiGraphic>(includeInactive: false).Where(static g => g.IsRunning))
            collection.TryAdd(new PipelineDescriptor(graphic.SceneObject.Name, graphic.Material.Shader, VertexLayout.Common));
    }

    /// <summary>
    /// Searches the whole world anew on each call. Tracking asks for active objects only, while
    /// ProbeScene includes inactive ones.
    /// </summary>
    internal static List<T> Find<T>(bool includeInactive)
        where T : class
    {
        List<T> found = [];
        EngineHost.Current.World.FindAll(found, includeInactive);
        return found;
    }

    /// <summary>
    /// Gives one descriptor for each material, so a renderer with two materials adds at most two
    /// entries, however many frames it is seen in.
    /// </summary>
    internal static IEnumerable<PipelineDescriptor> Describe(Renderer renderer) =>
        renderer.Materials.Select(material => new PipelineDescriptor(renderer.SceneObject.Name, material.Shader, VertexLayout.Common));

    private static IEnumerable<T> FindDrawn<T>()
        where T : Renderer => Find<T>(includeInactive: false).Where(static r => r.IsVisible);

    private static void Track(PipelineDescriptorCollection collection, IEnumerable<Renderer> renderers)
    {
        foreach (PipelineDescriptor pd in renderers.SelectMany(Describe))
            collection.TryAdd(pd);
    }
}
