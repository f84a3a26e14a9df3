/*
 * Draws the debug options in two tabs, one for the game in progress and one for sandbox installs.
 * A click on the trigger collects the options if needed and then shows the rows, whose Gui calls
 * Draw. Each tab is a lookup from category to options, prepared once and sorted by priority.
 * Instance lets MainAdminPanel switch the trigger with admin mode.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.App.Admin;

/// <summary>Shows options for developers in tabs, grouped by category.</summary>
public sealed class DebugPanel : Component
{
    private const float Enlargement = 1.7f;

    private static readonly string[] s_tabNames = ["In game", "Options"];

    /// <summary>
    /// Null until Initialize has run. Draw relies on it being set, so the rows must not be shown
    /// before that.
    /// </summary>
    private ILookup<string, DebugOption>[]? m_tabs;
    private int m_tab;
    private float m_scroll;

    public static DebugPanel? Instance { get; private set; }

    public Button Trigger { get; set; } = null!;

    public Gui Rows { get; set; } = null!;

    /// <summary>
    /// Switching the trigger off also hides open rows, while switching it on leaves them closed
    /// until a click.
    /// </summary>
    public bool IsTriggerEnabled
    {
        get => Trigger.SceneObject.ActiveSelf;
        set
        {
            Trigger.SceneObject.SetActive(value);
            if (!value)
                Rows.SceneObject.SetActive(false);
        }
    }

    /// <summary>Collects the options, once. A player who never is an admin doesn't pay for them.</summary>
    public void Initialize() =>
        m_tabs ??= [Group(SceneObject.AddComponent<InGameOptionsTabController>().Options), Group(DebugOptions.OnStartup().Options)];

    protected override void OnCreated()
    {
        Instance = this;
        Rows.Draw = Draw;
        Trigger.Clicked.Add(() =>
        {
            Initialize();
            Rows.SceneObject.SetActive(true);
        });
    }

    protected override void OnDestroyed() => Instance = null;

    /// <summary>
    /// Sorting comes before grouping because a lookup keeps the order in which its keys first
    /// appear. A category whose lowest priority is -1 is therefore drawn ahead of one that starts
    /// at 0, and options of equal priority keep their given order.
    /// </summary>
    private static ILookup<string, DebugOption> Group(IEnumerable<DebugOption> options) =>
        options.OrderBy(static option => option.Priority).ToLookup(static option => option.Category);

    private void Draw(Gui gui)
    {
        gui.FitToScreen(Enlargement);
        using Gui.Group window = gui.Window();
        // TitleRow returning true hides the panel. The rest of this draw still runs.
        gui.SceneObject.SetActive(!gui.TitleRow("Debug options"));
        m_tab = gui.Toolbar(m_tab, s_tabNames);
        using Gui.Group list = gui.Scroll(ref m_scroll);
        if (m_tabs![m_tab].Count == 0)
            gui.Label("Only a sandbox install has these.");
        foreach (IGrouping<string, DebugOption> category in m_tabs[m_tab])
        {
            using Gui.Group box = gui.Vertical(isBox: true);
            gui.Label(category.Key, isBold: true);
            foreach (DebugOption option in category)
                option.Draw(gui);
        }
    }
}
