using Tallbrook.App.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.App.Admin;

/// <summary>Jumps to any level of any list and plays it.</summary>
public sealed class LevelExplorationManager : Component, IEventHandler<ManifestDownloadedEvent>
{
    private const string ManifestKey = "active_level_manifest";
    private const int DigitCount = 3;

    private List<Manifest> m_manifests = [];
    private Manifest? m_selectedManifest;
    private bool m_isListOpen;
    private float m_listScroll;
    private bool m_isStarting;

    public Button PanelTogglerButton { get; set; } = null!;

    public Gui Panel { get; set; } = null!;

    private static IntVariable CurrentLevel => Variable.Get<IntVariable>("Int_CurrentLevel");

    /// <summary>Turns one of the digits, the highest first, with no carry. Digits that aren't shown are dropped.</summary>
    public static int TurnDigit(int level, int index, int step) =>
        Enumerable.Range(0, DigitCount).Aggregate(0, (number, i) => (number * 10) + ((Digit(level, i) + (i == index ? step + 10 : 0)) % 10));

    public static void SetLevel(int level)
    {
        LevelUtility.CurrentLevel = CurrentLevel.Value = level;
        Config.Set("Int_LevelTryCount", 0);
        Config.Set("try_count", 0);
    }

    public async Promise PlayAsync()
    {
        if (RuntimeLevelDatabase.Instance.GetNextLevel() is not { } level)
        {
            EngineLog.Error("Failed to get next level.");
            return;
        }

        m_isStarting = true;
        try
        {
            if (!ScenePrefabManager.IsGroupEnabled(GameScenes.Board))
            {
                await ScenePrefabManager.DisableGroupAsync(GameScenes.Meta);
                await ScenePrefabManager.EnableGroupAsync(GameScenes.Board);
            }

            EventManager.Global.SendEvent(new SessionStartRequest(level, GameSessionTriggerType.Admin));
            Panel.SceneObject.SetActive(false);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("Failed to start level.", exception));
        }
        finally
        {
            m_isStarting = false;
        }
    }

    public void OnEventReceived(ref ManifestDownloadedEvent evt)
    {
        if (RuntimeLevelDatabase.Instance.TryGetManifest(evt.ManifestId, out Manifest? manifest) && !m_manifests.Contains(manifest))
            m_manifests.Insert(0, manifest);
    }

    protected override void OnCreated()
    {
        Panel.Draw = Draw;
        PanelTogglerButton.Clicked.Add(TogglePanel);
        EventManager.Global.AddListener<ManifestDownloadedEvent>(this);
    }

    protected override void OnDestroyed() => EventManager.Global.RemoveListener<ManifestDownloadedEvent>(this);

    private static int Digit(int level, int index) => Math.Abs(level / (int)Math.Pow(10, DigitCount - 1 - index) % 10);

    private static void DrawDigits(Gui gui)
    {
        int level = CurrentLevel.Value;
        using Gui.Group row = gui.Horizontal();
        for (int i = 0; i < DigitCount; i++)
        {
            using Gui.Group column = gui.Vertical();
            if (gui.Button("+"))
                SetLevel(TurnDigit(level, i, 1));
            gui.Button($"{Digit(level, i)}", isChosen: true);
            if (gui.Button("-"))
                SetLevel(TurnDigit(level, i, -1));
        }
    }

    private void TogglePanel()
    {
        m_manifests = [.. m_manifests.Union(RuntimeLevelDatabase.Instance.GetManifests())];
        string? active = Config.Get<string>(ManifestKey);
        m_selectedManifest = m_manifests.Find(manifest => manifest.Id == active) ?? RuntimeLevelDatabase.Instance.ActiveManifest ?? m_manifests.FirstOrDefault();
        Panel.SceneObject.SetActive(!Panel.SceneObject.ActiveSelf);
    }

    private void Draw(Gui gui)
    {
        gui.FitToScreen(2.4f);
        using Gui.Group window = gui.Window();
        gui.SceneObject.SetActive(!gui.TitleRow("Levels"));
        string?[] names = [.. m_manifests.Select(static manifest => manifest.Name)];
        if (gui.Dropdown(null, m_selectedManifest?.Name, names, ref m_isListOpen, ref m_listScroll) is { } picked)
        {
            m_selectedManifest = m_manifests[Array.IndexOf(names, picked)];
            Config.Set(ManifestKey, m_selectedManifest.Id);
        }

        DrawDigits(gui);
        using Gui.Group row = gui.Horizontal();
        if (gui.Button("Previous"))
            SetLevel(CurrentLevel.Value - 1);
        if (gui.Button("Play") && !m_isStarting)
            PlayAsync().Forget();
        if (gui.Button("Next"))
            SetLevel(CurrentLevel.Value + 1);
    }
}
