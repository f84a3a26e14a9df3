using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Render;

public sealed partial class PipelineDescriptorCollection
{
    private static PipelineDescriptorCollection? s_runtimeTrackedCollection;

    private bool m_isTracked;

    /// <summary>Collects what is drawn, frame by frame, in a new collection.</summary>
    public static void BeginRuntimeTracking()
    {
        s_runtimeTrackedCollection?.m_isTracked = false;
        s_runtimeTrackedCollection = new PipelineDescriptorCollection();
        s_runtimeTrackedCollection.TrackAsync().Forget();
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
        collection.m_isTracked = false;
        collection.LogStatistics();
        EngineHost.Current.Platform.ClipboardText = collection.ToJson();
    }

    /// <summary>Collects what the loaded scenes could draw, shown or not.</summary>
    public void ProbeScene()
    {
        PipelineDescriptors = [.. FindDescriptors(isDrawn: false).Distinct()];
        EngineLog.Info($"Found {PipelineDescriptors.Count} pipeline descriptors.");
    }

    private static IEnumerable<PipelineDescriptor> FindDescriptors(bool isDrawn)
    {
        List<Renderer> renderers = [];
        List<UiGraphic> graphics = [];
        EngineHost.Current.World.FindAll(renderers, includeInactive: !isDrawn);
        EngineHost.Current.World.FindAll(graphics, includeInactive: !isDrawn);
        return renderers.Where(r => !isDrawn || r.IsVisible).SelectMany(r => r.Materials, (r, material) => Describe(r.SceneObject.Name, material))
            .Concat(graphics.Where(g => !isDrawn || g.IsRunning).Select(g => Describe(g.SceneObject.Name, g.Material)));

        static PipelineDescriptor Describe(string source, Material material) => new(source, material.Shader, VertexLayout.Common);
    }

    private async Promise TrackAsync()
    {
        m_isTracked = true;
        while (m_isTracked)
        {
            foreach (PipelineDescriptor pd in FindDescriptors(isDrawn: true))
                TryAdd(pd);
            await Promise.Yield();
        }
    }
}
