/*
 * Lets an admin pick a manifest and a level number, then start that level on the board. The
 * buttons change the saved level through SetLevel, and a config listener brings the digits up to
 * date. Choosing a manifest writes its Id to the config, and PlayAsync asks the level database for
 * the next level. The rows of the dropdown and m_manifests share their order, so every change to
 * the list must be followed by ListManifests.
 */
using System.Globalization;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Model.Providers;
using Tallbrook.Economy;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.App.Admin;

/// <summary>Jumps to any level of any list and plays it.</summary>
public sealed partial class LevelExplorationManager : Component, IEventHandler<ManifestDownloadedEvent>
{
    private const string ManifestKey = "active_level_manifest";

    private readonly IntVariable m_currentLevel = UserInventory.Default.CurrentLevel;
    private List<Manifest> m_manifests = [];

    public Button PanelTogglerButton { get; set; } = null!;

    public SceneObject Panel { get; set; } = null!;

    public Dropdown ManifestsDropdown { get; set; } = null!;

    public Button PrevLevelButton { get; set; } = null!;

    public Button NextLevelButton { get; set; } = null!;

    /// <summary>One for each digit, the highest first. Digits above those are dropped.</summary>
    public List<UiText> DigitTexts { get; } = [];

    /// <inheritdoc cref="DigitTexts"/>
    public List<Button> UpButtons { get; } = [];

    /// <inheritdoc cref="DigitTexts"/>
    public List<Button> DownButtons { get; } = [];

    public Button PlayButton { get; set; } = null!;

    public async Promise PlayAsync()
    {
        if (RuntimeLevelDatabase.Instance.GetNextLevel() is not { } level)
        {
            EngineLog.Error("Failed to get next level.");
            return;
        }

        // Stays off until the finally block, so that a second tap can't start another switch of
        // scenes while this one is awaited.
        PlayButton.IsInteractable = false;
        try
        {
            // With the board already enabled, the level is requested at once. Otherwise the
            // request waits until the meta scenes are off and the board is on.
            if (!ScenePrefabManager.IsGroupEnabled(GameScenes.Board))
            {
                await ScenePrefabManager.DisableGroupAsync(GameScenes.Meta);
                await ScenePrefabManager.EnableGroupAsync(GameScenes.Board);
            }

            EventManager.Global.SendEvent(new SessionStartRequest(level, GameSessionTriggerType.Admin));
            Panel.SetActive(false);
        }
        catch (Exception exception)
        {
            // A failure ends here: the panel stays open and the button comes back, so the admin
            // can try again.
            Log.Exception(new InvalidOperationException("Failed to start level.", exception));
        }
        finally
        {
            PlayButton.IsInteractable = true;
        }
    }

    public void OnEventReceived(ref ManifestDownloadedEvent evt)
    {
        // Ignores a manifest that the database doesn't have or that is already listed, which keeps
        // each Id in the list once.
        if (!RuntimeLevelDatabase.Instance.TryGetManifest(evt.ManifestId, out Manifest? manifest) || m_manifests.Exists(known => known.Id == manifest.Id))
            return;
        // New downloads go to the top.
        m_manifests.Insert(0, manifest);
        ListManifests();
    }

    protected override void OnCreated()
    {
        PanelTogglerButton.Clicked.Add(TogglePanel);
        // The foreach gives each lambda its own i. The variable of a for loop would be shared, and
        // at the tap it would equal the number of digits.
        foreach (int i in Enumerable.Range(0, DigitTexts.Count))
        {
            UpButtons[i].Clicked.Add(() => TurnDigit(i, 1));
            // TurnDigit adds 10 before it takes the remainder, so 0 turned down becomes 9: the
            // last digit of level 120 gives 129, not 119.
            DownButtons[i].Clicked.Add(() => TurnDigit(i, -1));
        }

        PrevLevelButton.Clicked.Add(() => SetLevel(m_currentLevel.Value - 1));
        NextLevelButton.Clicked.Add(() => SetLevel(m_currentLevel.Value + 1));
        PlayButton.Clicked.Add(() => PlayAsync().Forget());
        Config.AddListener<int>(m_currentLevel.ConfigName, ShowDigits);
        ManifestsDropdown.ValueChanged += index => Config.Set(ManifestKey, m_manifests[index].Id);
        this.Listen<ManifestDownloadedEvent>();
    }

    /// <summary>
    /// Must pass the same method as OnCreated did, or the config would go on calling a destroyed
    /// component.
    /// </summary>
    protected override void OnDestroyed() => Config.RemoveListener<int>(m_currentLevel.ConfigName, ShowDigits);

    /// <summary>The lists are read only now: most players never come here.</summary>
    private void TogglePanel()
    {
        // UnionBy keeps the first of equal Ids, so known manifests hold their places and those new
        // to the list follow them.
        m_manifests = [.. m_manifests.UnionBy(RuntimeLevelDatabase.Instance.GetManifests(), static manifest => manifest.Id)];
        ListManifests();
        ShowDigits(m_currentLevel.Value);
        Panel.SetActive(!Panel.ActiveSelf);
    }

    private void ListManifests()
    {
        ManifestsDropdown.SetOptions([.. m_manifests.Select(static manifest => manifest.Name ?? "")]);
        string active = LevelDatabaseUtility.ActiveManifestId;
        // An active manifest that isn't listed gives -1, which becomes the first row. Setting
        // Value doesn't raise ValueChanged, so the config isn't written here.
        ManifestsDropdown.Value = Math.Max(m_manifests.FindIndex(manifest => manifest.Id == active), 0);
    }

    /// <summary>
    /// Three digits show level 1234 as 234: for index 0, 1234 / 100 is 12, and 12 % 10 is 2. Abs
    /// keeps a minus sign out of the digits of a negative level.
    /// </summary>
    private int GetDigit(int level, int index) => Math.Abs(level / (int)Math.Pow(10, DigitTexts.Count - 1 - index) % 10);

    private void ShowDigits(int level)
    {
        for (int i = 0; i < DigitTexts.Count; i++)
            DigitTexts[i].Text = GetDigit(level, i).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Nothing is carried to its neighbours.</summary>
    private void TurnDigit(int index, int step) => SetLevel(Enumerable.Range(0, DigitTexts.Count)
        .Aggregate(0, (number, i) => (number * 10) + ((GetDigit(m_currentLevel.Value, i) + (i == index ? step + 10 : 0)) % 10)));

    private void SetLevel(int level)
    {
        // The saved variable is written first, then LevelUtility, whose setter also updates the
        // level settings in the config. The try counters restart because they belonged to the
        // level before.
        LevelUtility.CurrentLevel = m_currentLevel.Value = level;
        Variable.Get<IntVariable>("Int_LevelTryCount").Value = 0;
        Config.Set("try_count", 0);
    }
}
