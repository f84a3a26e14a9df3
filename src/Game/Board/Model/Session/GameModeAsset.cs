using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>
/// What a session is made of: its systems, its items and its scene. A mode with a parent takes all of it from there and says
/// only what differs.
/// </summary>
public sealed class GameModeAsset : DataAsset
{
    [Designer]
    private string m_remoteName = "";

    [Designer]
    private GameModeAsset? m_parent;

    [Designer]
    private string m_sceneName = "Board";

    [Designer]
    private ItemDatabase? m_itemDatabase;

    [Designer]
    public SystemCollectionSO? SystemCollection { get; set; }

    [Designer]
    public GameSessionOverrides Overrides { get; set; } = new();

    /// <summary>Where the mode's systems find the objects of its scene; the board's unless it is set.</summary>
    public IDependencyContainer? SceneDependencyContainer { get; set; }

    /// <summary>Under this name the mode is asked for.</summary>
    public string RemoteName => m_parent is null ? m_remoteName : Overrides.RemoteName;

    /// <summary>The systems in the order in which their steps run. Those that come later hear events first.</summary>
    public void GetSystems(List<GameSystem> systems)
    {
        if (m_parent is null)
        {
            systems.AddRange(SystemCollection!.Systems.Where(system => system.IsEnabled));
            return;
        }

        m_parent.GetSystems(systems);
        Overrides.ApplySystemOverrides(systems);
    }

    public string GetSceneName() => m_parent is null ? m_sceneName : Overrides.GetSceneName(m_parent.GetSceneName());

    public ItemDatabase GetItemDatabase() => m_parent is null ? m_itemDatabase! : m_parent.GetItemDatabase();

    public IDependencyContainer GetSceneDependencyContainer() => SceneDependencyContainer ?? BoardScene.Container;
}
