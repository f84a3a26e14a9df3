using JetBrains.Annotations;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>How a game mode differs from its parent.</summary>
[Designer]
public sealed class GameSessionOverrides
{
    public string RemoteName { get; set; } = "";

    /// <summary>Empty for the parent's.</summary>
    public string SceneName { get; set; } = "";

    /// <summary>
    /// Each takes the place of the parent's system of its class or comes after all others. One that is switched off removes
    /// the parent's.
    /// </summary>
    public List<GameSystem> Systems { get; set; } = [];

    /// <summary>Null for the parent's.</summary>
    [PublicAPI]
    public LevelCollection? LevelCollection { get; set; }

    public string GetSceneName(string sceneName) => string.IsNullOrEmpty(SceneName) ? sceneName : SceneName;

    public void ApplySystemOverrides(List<GameSystem> systems)
    {
        foreach (GameSystem system in Systems)
            ApplySystemOverride(systems, system);
    }

    private static void ApplySystemOverride(List<GameSystem> systems, GameSystem system)
    {
        int place = systems.FindIndex(other => other.GetType() == system.GetType());
        if (place < 0 && system.IsEnabled)
            systems.Add(system);
        else if (place >= 0 && system.IsEnabled)
            systems[place] = system;
        else if (place >= 0)
            systems.RemoveAt(place);
    }
}
