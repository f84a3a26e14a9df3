using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Render;

public sealed partial class PipelineDescriptorCollection
{
    private static PipelineDescriptorCollection? s_runtimeTrackedCollection;

    /// <summary>Ends the tracking into this collection with the next frame.</summary>
    public bool StopTracking { get; set; }

    /// <summary>Particles have the vertices of all meshes of the engine.</summary>
    public static IReadOnlyList<SerializableVertexAttribute> FromParticle(ParticleSystem system) => VertexLayout.Common.Attributes;

    public void BeginTracking() => MetalPipelineTracking.Begin(this);

    /// <summary>Collects what is drawn, frame by frame, in a new collection.</summary>
    public static void BeginRuntimeTracking()
    {
        s_runtimeTrackedCollection?.StopTracking = true;
        s_runtimeTrackedCollection = new PipelineDescriptorCollection();
        s_runtimeTrackedCollection.BeginTracking();
    }

    /// <summary>Puts what was collected on the clipboard.</summary>
    public static void EndRuntimeTracking()
    {
        if (s_runtimeTrackedCollection is not { } collection)
        {
            EngineLog.Error("There is no tracking to end.");
            return;
        }

        s_runtimeTrackedCollection = null;
        collection.StopTracking = true;
        collection.LogStatistics();
        EngineHost.Current.Platform.ClipboardText = collection.ToJson();
    }

    /// <summary>Collects what the loaded scenes could draw, shown or not.</summary>
    public void ProbeScene()
    {
        PipelineDescriptors = [.. MetalPipelineTracking.Find<Renderer>(includeInactive: true).SelectMany(MetalPipelineTracking.Describe).Distinct()];
        EngineLog.Info($"Found {PipelineDescriptors.Count} Metal pipeline descriptors.");
    }
}
