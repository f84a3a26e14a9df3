using System.Text.Json;
using JetBrains.Annotations;

namespace Tallbrook.Meta;

/// <summary>A building of an opponent's town. Nothing is saved.</summary>
/// <param name="json">An object of the same keys as in the save.</param>
public sealed class JsonDataSource(BuildingDetails buildingDetails, string json) : BuildingDataSource(buildingDetails)
{
    private readonly Dictionary<string, int> m_data = JsonSerializer.Deserialize<Dictionary<string, int>>(json) ?? [];

    [PublicAPI]
    public bool TryGet(string key, out int value) => m_data.TryGetValue(key, out value);

    public void Set(string key, int value) => m_data[key] = value;

    public string ToJson() => JsonSerializer.Serialize(m_data);

    protected override int Read(string key) => m_data.GetValueOrDefault(key);

    protected override void Write(string key, int value) => Set(key, value);
}
