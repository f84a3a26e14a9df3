using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Meta;

[Designer]
public struct BuildingIconSet
{
    /// <summary>Of the building.</summary>
    public int Order;

    /// <summary>The names of sprites, one for each level.</summary>
    public List<string> Icons;

    public readonly string? GetReference(int level) => Icons is { Count: > 0 } ? Icons[Math.Clamp(level, 0, Icons.Count - 1)] : null;
}

/// <summary>The pictures of an area's buildings on their buttons.</summary>
public sealed class BuildingIconContainer : DataAsset
{
    private readonly Dictionary<string, AssetRequest<Sprite>> m_loads = [];

    [Designer]
    private List<BuildingIconSet> m_buildingIconSets = [];

    /// <summary>Completes when every load has ended, well or badly.</summary>
    public async Promise LoadIconsAsync()
    {
        foreach (string reference in m_buildingIconSets.SelectMany(set => set.Icons ?? []))
        {
            if (reference.Length > 0 && !m_loads.ContainsKey(reference))
                m_loads[reference] = EngineHost.Current.Assets.LoadLater<Sprite>(reference);
        }

        await Promise.WaitUntil(() => m_loads.Values.All(load => load.IsDone));
    }

    public void UnloadIcons()
    {
        foreach (AssetRequest<Sprite> load in m_loads.Values)
            load.Release();
        m_loads.Clear();
    }

    public Sprite? GetLoadedSprite(string? iconReference) => iconReference is null ? null : m_loads.GetValueOrDefault(iconReference)?.Result;

    /// <summary>What the player gets for his tickets: the next level, or a ruin's own.</summary>
    public Sprite? GetIcon(Building building) => GetLoadedSprite(
        m_buildingIconSets.Find(set => set.Order == building.Details.Order).GetReference(building.IsDemolished ? building.Level - 1 : building.Level));
}
