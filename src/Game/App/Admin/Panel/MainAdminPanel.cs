/*
 * Runs the tabbed admin panel and follows the admin mode setting. OnCreated hooks up drawing, and
 * StartAsync waits two frames before it applies the mode, listens for changes and creates the
 * drawers. From then on Draw picks the tab through ChangeTab and hands the rest of the window to
 * the selected drawer. Closing by any route goes through IsOpen, which calls OnClosed.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;
using Tallbrook.Social;
using Tallbrook.Ui;

namespace Tallbrook.App.Admin;

/// <summary>The tabs for developers. It also lets the debug options be opened exactly while admin mode is on.</summary>
public sealed class MainAdminPanel : Component
{
    private const float Enlargement = 1.85f * 1.3020834f;

    private AdminPanelDrawer[] m_drawers = [];
    private string[] m_drawerNames = [];
    /// <summary>
    /// -1 means that no tab has been picked, so there is no drawer to disable or draw.
    /// </summary>
    private int m_selectedTab = -1;
    private float m_scroll;

    public static MainAdminPanel? Instance { get; private set; }

    public Gui Rows { get; set; } = null!;

    public Action OnClosed { get; set; } = static () => { };

    public bool IsOpen
    {
        get => Rows.SceneObject.ActiveSelf;
        set
        {
            // Draw assigns this property each time, so OnClosed is called only on the step from
            // open to closed. The old state has to be read before SetActive changes it.
            bool closes = IsOpen && !value;
            Rows.SceneObject.SetActive(value);
            if (closes)
                OnClosed();
        }
    }

    public void ChangeTab(int tab)
    {
        // Draw calls this each time with the toolbar's answer, so an unchanged tab must not be
        // enabled again or lose its scroll position.
        if (tab == m_selectedTab)
            return;
        // The old drawer is disabled before the new one is enabled, and the very first choice has
        // no old one.
        if (m_selectedTab >= 0)
            m_drawers[m_selectedTab].OnDisable();
        m_selectedTab = tab;
        m_scroll = 0f;
        m_drawers[tab].OnEnable();
    }

    /// <summary>For a screen of rows that has no <see cref="MainAdminPanelActivator"/>.</summary>
    [PublicAPI]
    public void DrawOpenButton(Gui gui)
    {
        gui.FitToScreen(Enlargement);
        Vector2 size = gui.SceneObject.RectTransform.Size;
        // Sets the button in from the corner by 4% of the height and 2% of the width: on 1000 by
        // 2000 units, 80 down and 20 across.
        gui.Space(size.Y * 0.04f);
        using Gui.Group row = gui.Horizontal();
        gui.Space(size.X * 0.02f);
        if (gui.Button("Admin", Gui.Fit))
            IsOpen = true;
    }

    protected override void OnCreated()
    {
        Instance = this;
        Rows.Draw = Draw;
        StartAsync().Forget();
    }

    protected override void OnDestroyed()
    {
        Instance = null;
        Config.RemoveListener<bool>(AdminMode.Key, OnAdminModeChanged);
    }

    private async Promise StartAsync()
    {
        await Promise.WaitFrames(2);
        // The panel may have been destroyed or replaced during the wait. Going on would add a
        // listener after OnDestroyed had already removed it.
        if (Instance != this)
            return;
        // Applies the present mode by hand, so that the panel and the debug trigger are right
        // before the first change is reported.
        OnAdminModeChanged(AdminMode.IsEnabled);
        Config.AddListener<bool>(AdminMode.Key, OnAdminModeChanged);
        m_drawers =
        [
            new ConfigPanelDrawer(), new LevelsPanelDrawer(), new InfoPanelDrawer(),
            new DebugActionsPanelDrawer([("Request Store Review", ReviewController.StartReviewRequest), .. AddCloudTests()]),
        ];
        m_drawerNames = [.. m_drawers.Select(static drawer => drawer.Name)];
    }

    /// <summary>
    /// The testers are components added to this object, so this is meant to run once per panel. The
    /// actions keep hold of them and start their work without waiting for it.
    /// </summary>
    private (string, Action)[] AddCloudTests()
    {
        LeaderboardTester tables = SceneObject.AddComponent<LeaderboardTester>();
        FunctionsTestBehaviour function = SceneObject.AddComponent<FunctionsTestBehaviour>(static test => test.FuncName = ProfileAPI.GET_SELF_PROFILE);
        return
        [
            ("Fill Tables With 20 Players", () => tables.FillAllTablesRandomly(20, 1, 150)),
            ("Clear Tables", () => tables.ClearTables().Forget()),
            ("Add Progression Row", () => tables.AddUserLevelProgressionData().Forget()),
            ("Add Name Row", () => tables.AddUserNameEntry().Forget()),
            ("Test Profile Picture", () => tables.TestProfilePicture().Forget()),
            ("Dump Progression", static () => DummyReference.DumpFb().Forget()),
            ("Call Test Function", () => function.Send().Forget()),
        ];
    }

    private void OnAdminModeChanged(bool isEnabled)
    {
        DebugPanel.Instance?.IsTriggerEnabled = isEnabled;
        // Leaving admin mode closes the panel. Entering it keeps the panel as it was, so a closed
        // one stays closed.
        IsOpen &= isEnabled;
    }

    private void Draw(Gui gui)
    {
        gui.FitToScreen(Enlargement);
        using Gui.Group window = gui.Window();
        // TitleRow returning true closes the panel through the setter, which calls OnClosed. The
        // rest of this draw still runs.
        IsOpen = !gui.TitleRow("Admin");
        // Comes before the scroll group, so that a new tab is drawn from the top at once.
        ChangeTab(gui.Toolbar(m_selectedTab, m_drawerNames));
        using Gui.Group list = gui.Scroll(ref m_scroll);
        if (m_selectedTab >= 0)
            m_drawers[m_selectedTab].Draw(gui);
    }
}
