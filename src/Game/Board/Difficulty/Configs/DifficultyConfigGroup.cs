using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Difficulty;

/// <summary>How the difficulty of a level changes from try to try. Levels name their group.</summary>
public sealed class DifficultyConfigGroup : DataAsset
{
    private static readonly Dictionary<string, DifficultyConfigGroup> s_configCache = new(16);

    /// <summary>In place of the asset's own name.</summary>
    [Designer]
    private string m_name = "";

    /// <summary>The first entry that the try fits into decides.</summary>
    [Designer]
    public DifficultyConfigEntry[] DifficultyConfigs { get; set; } = [];

    /// <summary>Finds a group among those that have been loaded.</summary>
    public static bool TryGetConfigGroup(string name, [NotNullWhen(true)] out DifficultyConfigGroup? group) =>
        s_configCache.TryGetValue(name, out group);

    /// <param name="tryCount">How often the player has failed at the level.</param>
    /// <inheritdoc cref="DifficultyConfigTier"/>
    public bool TryGetConfig(int tryCount, int preLevelTier, [NotNullWhen(true)] out DifficultyConfig? config)
    {
        config = null;
        foreach (DifficultyConfigEntry entry in DifficultyConfigs)
        {
            if (tryCount < entry.MinTryCount || tryCount > entry.MaxTryCount)
                continue;
            config = entry.GetConfig(preLevelTier);
            return true;
        }

        return false;
    }

    protected override void OnLoaded()
    {
        base.OnLoaded();
        if (m_name.Length > 0)
            Name = m_name;
        if (s_configCache.Count == 0)
            StaticLifetimeUtility.RegisterDisposeCallback(s_configCache.Clear);
        s_configCache[Name] = this;
    }
}
