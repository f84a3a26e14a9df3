using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Social;

/// <summary>A developer's console for profile, teams and lives. In admin mode a small button opens it.</summary>
public sealed partial class SocialAPITester : Component
{
    private const float CaptionWidth = 140f;

    private readonly string[] m_tabs = ["None", "Profile", "Teams", "Lives"];
    private Action?[] m_tabInits = [];
    private Action<Gui>?[] m_tabGUIs = [];
    private Gui m_gui = null!;
    private int m_selectedTab;
    private string m_overrideUserId = "";
    private bool m_showProgress;
    private List<LifeShare>? m_lifeShares;
    private float m_sharedLivesScroll;

    [Designer]
    public float GUIScale { get; set; } = 1.25f;

    public bool IsOpen { get; set; }

    private static FirebaseWrapper Cloud => SDKManager.Instance.Firebase;

    private static UserProfile Profile => Profiles.CurrentProfile;

    public static SocialAPITester Add(Transform? parent)
    {
        Gui gui = parent.AddToolRows("Social console");
        return gui.Transform.Parent!.SceneObject.AddComponent<SocialAPITester>(console =>
        {
            console.m_gui = gui;
            gui.Draw = console.Draw;
        });
    }

    /// <summary>Shows the progress bar in place of the tabs until the action has ended.</summary>
    public async Promise ExecuteAsync(Func<Promise> action)
    {
        m_showProgress = true;
        await action();
        m_showProgress = false;
    }

    public async Promise RefreshSharedLives()
    {
        m_lifeShares = [];
        DatabaseReference lives = Cloud.RTDatabase.GetReference($"shared_lives/{Profile.UserId}") with { OrderByChild = "timestamp" };
        DataSnapshot? snapshot = await lives.GetValueAsync().ToPromise();
        m_lifeShares = [.. (snapshot?.Children ?? []).Select(Read<LifeShare>).OfType<LifeShare>().OrderByDescending(static life => life.Timestamp)];
    }

    protected override void OnCreated()
    {
        m_tabInits = [null, ProfileInit, null, LivesInit];
        m_tabGUIs = [null, ProfileGUI, TeamsGUI, LivesGUI];
        Config.AddListener<bool>("AdminModeEnabled", OnAdminModeChanged);
    }

    protected override void OnDestroyed()
    {
        Config.RemoveListener<bool>("AdminModeEnabled", OnAdminModeChanged);
        m_chatFeed?.Dispose();
    }

    private static T? Read<T>(string json) => new FunctionResponse<T>(new FunctionResponse(true, null, null, null, json)).Value;

    private static string Field(Gui gui, string caption, string? text)
    {
        using Gui.Group row = gui.Horizontal();
        gui.Label(caption, CaptionWidth);
        return gui.TextField(text);
    }

    private static void ProgressBarGUI(Gui gui) => gui.Slider(1f - Math.Abs(((float)EngineHost.Current.Clock.Time * 4f % 2f) - 1f), 0f, 1f);

    private void OnAdminModeChanged(bool isEnabled)
    {
        m_gui.SceneObject.SetActive(isEnabled);
        if (!isEnabled && m_overrideUserId.Length > 0)
            Cloud.Functions.OverrideUserId = m_overrideUserId = "";
    }

    private void Execute(Func<Promise> action) => ExecuteAsync(action).Forget();

    private void Draw(Gui gui)
    {
        gui.FitToScreen(GUIScale);
        if (!IsOpen)
        {
            DrawOpenButton(gui);
            return;
        }

        using Gui.Group window = gui.Window();
        IsOpen = !gui.TitleRow("Social console. Act as the user with this id:");
        Cloud.Functions.OverrideUserId = m_overrideUserId = gui.TextField(m_overrideUserId);
        if (m_team is null)
            StopListeningToChat();
        if (m_showProgress)
        {
            ProgressBarGUI(gui);
            return;
        }

        int tab = gui.Toolbar(m_selectedTab, m_tabs);
        if (tab != m_selectedTab)
            m_tabInits[m_selectedTab = tab]?.Invoke();
        m_tabGUIs[m_selectedTab]?.Invoke(gui);
    }

    /// <summary>The whole game acts as the other user, so that must show.</summary>
    private void DrawOpenButton(Gui gui)
    {
        using Gui.Group row = gui.Horizontal();
        gui.FlexibleSpace();
        bool actsForOther = !string.IsNullOrWhiteSpace(m_overrideUserId);
        IsOpen = gui.Button(actsForOther ? $"Social, as {m_overrideUserId}" : "Social", Gui.Fit, actsForOther);
    }

    private void ProfileInit() => Execute(Profiles.RefreshSelfProfileAsync);

    private void ProfileGUI(Gui gui)
    {
        // An empty name would be replaced by a generated one as soon as it is read.
        string name = Field(gui, "Username:", Profile.Username.TrimStart());
        Profile.Username = name.Length == 0 ? " " : name;
        Field(gui, "Short ID:", Profile.ShortId);
        Field(gui, "User ID:", Profile.UserId);
        if (gui.Button("Save"))
            Execute(static () => Profiles.UpdateUsernameAsync(Profile.Username));
    }

    private void LivesInit() => Execute(RefreshSharedLives);

    private void LivesGUI(Gui gui)
    {
        if (m_lifeShares is null)
            return;
        gui.Label("Shared Lives:");
        using Gui.Group list = gui.Scroll(ref m_sharedLivesScroll);
        foreach (LifeShare life in m_lifeShares)
        {
            using (gui.Horizontal(isBox: true))
                gui.Label($"{life.SenderUsername} sent you a life.");
            gui.Space(2f);
        }
    }
}
