/*
 * Stores pairs of shader and vertex layout, and replays them so that the driver prepares the
 * shaders early. Tracking fills the automatic lists through TryAdd and TryAddSpriteRendererShader,
 * while PipelineDescriptors is a separate list that ProbeScene replaces. WarmUp, Compare and
 * LogStatistics work on both descriptor lists merged without duplicates. ToJson and Parse carry
 * these two lists as text, with shaders stored by name. Parse, Sort and ProbeScene put new lists
 * in place of old ones, so don't hold on to a list across those calls.
 */
using System.Text.Json;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Render;

/// <summary>
/// What the game draws with, found by watching it, so that drivers can prepare it before it is needed and no frame waits
/// for them.
/// </summary>
public sealed partial class PipelineDescriptorCollection : DataAsset
{
    private static readonly JsonSerializerOptions s_jsonOptions = new() { WriteIndented = true };

    /// <summary>Found while the game ran.</summary>
    public List<PipelineDescriptor> AutoCollectedDescriptors { get; private set; } = [];

    /// <summary>Kept by hand or found by <see cref="ProbeScene"/>.</summary>
    public List<PipelineDescriptor> PipelineDescriptors { get; private set; } = [];

    /// <summary>
    /// Shaders seen on sprites, without a layout. WarmUp combines them with
    /// SpriteRendererVertexLayouts.
    /// </summary>
    public List<Shader> AutoCollectedSpriteRendererShaders { get; } = [];

    /// <summary>With which the shaders of sprites are prepared.</summary>
    public List<VertexLayout> SpriteRendererVertexLayouts { get; } = [VertexLayout.Common];

    /// <summary>
    /// Evaluated anew at each enumeration, so it follows changes to both lists. A pair that is in
    /// both comes out once, whatever its Source.
    /// </summary>
    private IEnumerable<PipelineDescriptor> AllDescriptors => PipelineDescriptors.Concat(AutoCollectedDescriptors).Distinct();

    /// <returns>Whether it is new to <see cref="AutoCollectedDescriptors"/>.</returns>
    public bool TryAdd(PipelineDescriptor pd)
    {
        // Descriptors are equal when shader name and layout agree. The Source of the first
        // sighting therefore stays, and later objects with the same pair are dropped.
        if (AutoCollectedDescriptors.Contains(pd))
            return false;
        AutoCollectedDescriptors.Add(pd);
        return true;
    }

    /// <returns>Whether it is new to <see cref="AutoCollectedSpriteRendererShaders"/>.</returns>
    public bool TryAddSpriteRendererShader(Shader shader)
    {
        if (AutoCollectedSpriteRendererShaders.Contains(shader))
            return false;
        AutoCollectedSpriteRendererShaders.Add(shader);
        return true;
    }

    /// <summary>Has the driver prepare everything now.</summary>
    public void WarmUp()
    {
        // Pairs each sprite shader with each valid layout: 3 shaders and 2 layouts give 6
        // descriptors. The query runs only in the loop below, and the "SR_" prefix goes into
        // Source, which plays no part in equality.
        IEnumerable<PipelineDescriptor> sprites =
            from shader in AutoCollectedSpriteRendererShaders
            from layout in SpriteRendererVertexLayouts
            where layout.IsValid
            select new PipelineDescriptor("SR_" + shader.Name, shader, layout);
        foreach (PipelineDescriptor pd in AllDescriptors.Concat(sprites))
            WarmUp(pd);
    }

    /// <summary>
    /// Only the shader reaches the display; the layout serves to tell descriptors apart.
    /// </summary>
    public void WarmUp(PipelineDescriptor pd) => EngineHost.Current.Display.WarmUp(pd.Shader);

    public string ToJson()
    {
        // Writes the two descriptor lists alone; sprite shaders and their layouts are not part of
        // the text.
        return JsonSerializer.Serialize(
            new SerializablePipelineCollection(Convert(AutoCollectedDescriptors), Convert(PipelineDescriptors)), s_jsonOptions);

        // Shaders are written by name, which Parse needs to find them again in a later run.
        static SerializablePipelineDescriptor[] Convert(List<PipelineDescriptor> descriptors) =>
            [.. descriptors.Select(pd => new SerializablePipelineDescriptor(pd.Source, pd.Shader.Name, pd.VertexLayout))];
    }

    /// <summary>Takes over what <see cref="ToJson"/> wrote, without shaders that don't exist. An empty text changes nothing.</summary>
    public void Parse(string? json)
    {
        // The JSON text "null" also leaves the lists as they are. Malformed text throws here,
        // before either list has been replaced.
        if (string.IsNullOrEmpty(json) || JsonSerializer.Deserialize<SerializablePipelineCollection>(json) is not { } collection)
            return;
        // Both lists are replaced, not merged, so what was collected before is gone after a
        // successful call.
        AutoCollectedDescriptors = Find(collection.AutoPipelines);
        PipelineDescriptors = Find(collection.Pipelines);

        static List<PipelineDescriptor> Find(IEnumerable<SerializablePipelineDescriptor> descriptors)
        {
            List<PipelineDescriptor> found = [];
            foreach ((string source, string name, VertexLayout layout) in descriptors)
            {
                // An unknown shader costs only its own entry: it is logged and the rest is still
                // read.
                if (Shaders.TryGet(name, out Shader? shader))
                    found.Add(new PipelineDescriptor(source, shader, layout));
                else
                    EngineLog.Error($"Shader {name} not found.");
            }

            return found;
        }
    }

    /// <summary>Logs what the other collection lacks.</summary>
    public void Compare(PipelineDescriptorCollection other)
    {
        // Looks one way only: with A and B here and B and C in the other, it logs A and not C.
        // Call it on the other collection to find C.
        PipelineDescriptor[] differences = [.. AllDescriptors.Except(other.AllDescriptors)];
        EngineLog.Info($"Found {differences.Length} differences.");
        foreach (PipelineDescriptor pd in differences)
            EngineLog.Info(pd.Source);
    }

    /// <summary>Orders what was found while the game ran by the names of the shaders.</summary>
    public void Sort() => AutoCollectedDescriptors =
    [
        .. AutoCollectedDescriptors.OrderBy(pd => pd.Shader.Name, StringComparer.Ordinal)
            .ThenBy(pd => pd.VertexLayout.Attributes.Count)
            .ThenBy(pd => pd.VertexLayout.ToString(), StringComparer.Ordinal),
    ];

    public void LogStatistics()
    {
        // Copied once, so that all the figures below come from the same state and the lists are
        // merged only once.
        PipelineDescriptor[] descriptors = [.. AllDescriptors];
        // Groups the layouts by shader name. The descriptors are distinct, so the size of a group
        // is the number of different layouts seen with that shader.
        ILookup<string, VertexLayout> shaders = descriptors.ToLookup(pd => pd.Shader.Name, pd => pd.VertexLayout);
        VertexLayout[] layouts = [.. descriptors.Select(pd => pd.VertexLayout).Distinct()];
        // An attribute that occurs in several layouts is counted once.
        SerializableVertexAttribute[] attributes = [.. layouts.SelectMany(layout => layout.Attributes).Distinct()];
        EngineLog.Info($"Found {descriptors.Length} descriptors, {shaders.Count} shaders, {layouts.Length} vertex layouts.");
        LogList("Shaders:", shaders.Select(shader => shader.Key));
        LogList("Vertex layouts:", layouts);
        foreach (IGrouping<string, VertexLayout> shader in shaders)
            LogList($"Shader {shader.Key} has {shader.Count()} occurrences:", shader);
        LogList($"Found {attributes.Length} attributes.", attributes);
        // Groups the distinct attributes by attribute and format, so a count above 1 means that
        // entries agree in these two and differ in something else.
        foreach (IGrouping<(VertexAttribute, VertexFormat), SerializableVertexAttribute> kind in attributes.GroupBy(a => (a.Attribute, a.Format)))
            LogList($"Attribute {kind.Key} has {kind.Count()} occurrences:", kind);
    }

    private static void LogList(string heading, IEnumerable<object> entries)
    {
        EngineLog.Info(heading);
        foreach (object entry in entries)
            EngineLog.Info($"{entry}");
    }
}
