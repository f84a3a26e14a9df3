/*
 * Lists the level collections as buttons and, below them, the levels of the one clicked last.
 * OnEnable fetches the collections each time the tab is opened, and Draw fills the list of names
 * only on a click.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Ui;

namespace Tallbrook.App.Admin;

/// <summary>The level lists, and the levels of the one that is picked.</summary>
public sealed class LevelsPanelDrawer : AdminPanelDrawer
{
    private readonly List<string> m_levels = [];
    private List<Manifest> m_collections = [];

    public override string Name => "Levels";

    public override void OnEnable()
    {
        // Fetching anew and clearing the names keeps levels of an earlier visit from standing
        // under a fresh list.
        m_collections = RuntimeLevelDatabase.Instance.GetManifests();
        m_levels.Clear();
    }

    public override void Draw(Gui gui)
    {
        foreach (Manifest collection in m_collections)
        {
            if (!gui.Button(collection.Name))
                continue;
            m_levels.Clear();
            // Entries count from 0 but are shown from 1, so entry 0 reads "1: " and its name. A
            // level that the database can't give is listed as "not downloaded".
            for (int i = 0; i < collection.EntryCount; i++)
                m_levels.Add($"{i + 1}: {(RuntimeLevelDatabase.Instance.TryGetLevel(collection.Id!, i, out LevelV2? level) ? level.Name : "not downloaded")}");
        }

        m_levels.ForEach(level => gui.Label(level));
    }
}
