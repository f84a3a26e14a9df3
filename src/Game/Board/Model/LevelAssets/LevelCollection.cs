using JetBrains.Annotations;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model.Levels;

/// <summary>Levels in the designers' form, in the order of play.</summary>
public sealed class LevelCollection : DataAsset
{
    [Designer]
    private List<Level> m_levels = [];

    [Designer]
    public bool IncludeInBuild { get; set; }

    [Designer]
    public string Id { get; init; } = "";

    [PublicAPI]
    public List<Level> GetLevels() => m_levels;

    [PublicAPI]
    public void SetLevels(List<Level> levels) => m_levels = levels;

    /// <summary>After the last level comes the first again; -1 is the last.</summary>
    public Level GetLevel(int index, out int actualIndex)
    {
        actualIndex = (index < 0 ? index + m_levels.Count : index) % m_levels.Count;
        return m_levels[actualIndex];
    }

    /// <inheritdoc cref="GetLevel(int, out int)"/>
    [PublicAPI]
    public Level GetLevel(int index) => GetLevel(index, out _);

    [PublicAPI]
    public int IndexOf(Level level) => m_levels.IndexOf(level);
}
