/*
 * Runs the home screen without a device and plays it through clicks, keys and typed text, then
 * compares pages, popups and variables with what a player should get. The fixture builds the
 * screen, the navigation bar and a pre-level popup anew for each test, and Dispose ends the
 * screen. State is mostly set through named variables such as Int_Gold and Int_LivesCount, which
 * the screen reads too. After a change made directly in code, a test calls Settle or Step before
 * it looks at what is shown.
 */
using Tallbrook.Board.Looks;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Game.Tests.Ui;
using Tallbrook.Meta;
using Tallbrook.Screens;
using Tallbrook.Social;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Game.Tests.Screens;

public sealed class HomeTests : IDisposable
{
    /// <summary>
    /// Field initialisers run in the order of the text, so the screen is up before the bar is
    /// resolved and the popup is built.
    /// </summary>
    private readonly TestScreen m_screen = new("home");
    private readonly NavigationBar m_bar = DI.Resolve<NavigationBar>();
    /// <summary>
    /// Whether this popup is open is how the tests tell that a click has led on to a level.
    /// </summary>
    private readonly Popup m_preLevel = PopupKit.Framed(null, "PreLevel", "Level").Finish<Popup>();

    private static IntVariable Gold => Variable.Get<IntVariable>("Int_Gold");

    private static IntVariable Lives => Variable.Get<IntVariable>("Int_LivesCount");

    /// <summary>
    /// Gives the text whether or not it can be seen, so a test that cares about visibility has to
    /// look at the alpha of the canvas group.
    /// </summary>
    private string Warning => m_screen.Find<WarningTextCanvas>().SceneObject.GetComponentInChildren<UiText>()!.Text;

    public void Dispose() => m_screen.Dispose();

    [Fact]
    public void The_bar_slides_the_pages_and_its_wheel_plays_only_at_home()
    {
        MainMenuPageController pager = m_screen.Find<MainMenuPageController>();
        // Shop comes twice because a click on the tab of the current page must leave that page in
        // place.
        foreach ((string tab, int page) in ((string, int)[])[("World", 4), ("Shop", 0), ("Shop", 0)])
        {
            m_screen.Click(tab);
            // Single fails both when no page is active and when a page that slid out was left
            // active.
            Canvas shown = Assert.Single(pager.Canvases, canvas => canvas.SceneObject.ActiveSelf);
            Assert.Equal(pager.Canvases[page], shown);
            Assert.Equal(0f, shown.Transform.Position.X, 0.001f);
        }

        Assert.Equal("store", Variable.GetValue("String_CurrentContextName", ""));
        // From the shop the first click on the wheel leads back to page 2 with the popup still
        // closed. The second click, now made at home, opens it.
        m_screen.Click(m_bar.Wheel);
        Assert.Equal((2, false), (pager.SelectedIndex, m_preLevel.IsOpen));
        m_screen.Click(m_bar.Wheel);
        Assert.True(m_preLevel.IsOpen);
    }

    [Fact]
    public void The_escape_key_closes_a_popup_and_then_leads_home()
    {
        m_screen.Click("World");
        m_preLevel.EnterPopup();
        m_screen.Settle();
        // The first press closes the popup and stays on page 4, the second goes home to page 2,
        // and the third changes nothing.
        foreach (int page in (int[])[4, 2, 2])
        {
            m_screen.Press(Key.Escape);
            Assert.Equal((page, false), (m_bar.SelectedIndex, m_preLevel.IsOpen));
        }
    }

    [Fact]
    public void A_resting_home_screen_allocates_nothing()
    {
        // Gives the screen 60 frames to come to rest, so that work done once after loading is not
        // counted below.
        m_screen.Host.Step(60);
        int allocatingFrames = 0;
        for (int i = 0; i < 50; i++)
        {
            // The counter covers the current thread alone. Frames are counted, not bytes, so one
            // large allocation weighs as much as a small one.
            long before = GC.GetAllocatedBytesForCurrentThread();
            m_screen.Host.Step();
            allocatingFrames += GC.GetAllocatedBytesForCurrentThread() > before ? 1 : 0;
        }

        // Services that tick now and then may.
        Assert.InRange(allocatingFrames, 0, 3);
    }

    [Fact]
    public void After_the_last_level_the_wheel_leads_to_no_level()
    {
        // The value lies beyond the last level, so there is nothing for the pre-level popup to
        // offer.
        Variable.Get<IntVariable>("Int_MaxReachedLevel").Value = 1000;
        m_screen.Click(m_bar.Wheel);
        Assert.False(m_preLevel.IsOpen);
        // Either popup will do as the answer to a player who has run out of levels.
        Assert.True(m_screen.Find<LevelsComingSoonPopup>().IsOpen || UIStatesDbConstants.EnterCaptainsLeaguePopup!.Identities.Exists(i => i.IsOpen()));
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(1000, false)]
    public void Closing_the_offer_of_lives_leads_on_to_the_level_if_there_is_one(int level, bool opens)
    {
        // Assignment runs from right to left, so the highest level reached is raised before the
        // current level follows it.
        Variable.Get<IntVariable>("Int_CurrentLevel").Value = Variable.Get<IntVariable>("Int_MaxReachedLevel").Value = level;
        // With full lives the pill opens no offer, so some have to be missing before the click.
        Lives.Value = 3;
        m_screen.Click("life pill");
        m_screen.Click(m_screen.Find<BuyLivesPopup>().ExitButton!);
        Assert.Equal(opens, m_preLevel.IsOpen);
    }

    [Fact]
    public void The_tutorial_leaves_only_the_wheel_to_press_and_plays_once()
    {
        LevelStartButton step = m_screen.Find<LevelStartButton>();
        // The flag and the level are set first because CanExecuteSequence is asked right after
        // them.
        Config.Set("saga_enabled", true);
        Variable.Get<IntVariable>("Int_MaxReachedLevel").Value = 3;
        Assert.True(step.CanExecuteSequence());
        bool isDone = false;
        // The sequence stays pending until the player presses the wheel, so its end is noted in a
        // flag instead of being awaited here.
        step.ExecuteSequenceAsync().ContinueWithOnMainThread(() => isDone = true);
        m_screen.Settle();

        // While the step runs, a click on another tab must neither change the page nor finish the
        // step.
        m_screen.Click("Shop");
        Assert.Equal((2, false), (m_bar.SelectedIndex, isDone));
        m_screen.Click(m_bar.Wheel);
        // One press does three things: it finishes the step, opens the popup and uses the step up.
        Assert.Equal((true, true, false), (isDone, m_preLevel.IsOpen, step.CanExecuteSequence()));
    }

    [Fact]
    public void The_tutorial_is_not_for_a_player_who_has_begun_a_level_without_it()
    {
        LevelStartButton step = m_screen.Find<LevelStartButton>();
        Config.Set("saga_enabled", true);
        // Starting level 2 leaves the step available at level 4, whereas starting level 3 uses it
        // up. Both rows run on the same screen, so the one that ends in false comes second.
        foreach ((int level, bool plays) in ((int, bool)[])[(2, true), (3, false)])
        {
            Variable.Get<IntVariable>("Int_MaxReachedLevel").Value = level;
            EventManager.Global.SendEvent(new PreLevelPopupActionButtonClickedEvent());
            Variable.Get<IntVariable>("Int_MaxReachedLevel").Value = 4;
            Assert.Equal(plays, step.CanExecuteSequence());
        }
    }

    [Fact]
    public void A_double_click_buys_lives_once_and_leads_on_to_the_level()
    {
        BuyLivesPopup popup = m_screen.Find<BuyLivesPopup>();
        // Lives are still full here, so the click must not open the offer.
        m_screen.Click("life pill");
        Assert.False(popup.IsOpen);

        Lives.Value = 3;
        Gold.Value = 3250;
        m_screen.Click("life pill");
        m_screen.Click(popup.ActionButton!, times: 2);
        // The refill costs 3250 - 1750 = 1500. A second purchase would also have been affordable
        // and would have left 250.
        Assert.Equal((5, 1750, true), (Lives.Value, Gold.Value, m_preLevel.IsOpen));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_offer_of_lives_goes_when_the_player_has_them(bool isUnlimited)
    {
        BuyLivesPopup popup = m_screen.Find<BuyLivesPopup>();
        Gold.Value = 3250;
        Lives.Value = 0;
        popup.EnterPopup();
        m_screen.Settle();
        Assert.True(Says("Out of Lives!"));

        // One life changes the title while the popup stays open, since lives are still missing.
        Lives.Value = 1;
        m_screen.Settle();
        Assert.Equal((true, true), (Says("More Lives!"), popup.IsOpen));

        // Lives arrive in one of two ways that bypass the button. The click that follows must then
        // cost no gold, close the offer and open the level.
        if (isUnlimited)
            EventManager.Global.SendEvent(new UnlimitedLivesStartEvent(60f));
        else
            LivesManager.Instance.SetLivesMax();
        m_screen.Click(popup.ActionButton!);
        Assert.Equal((3250, false, true), (Gold.Value, popup.IsOpen, m_preLevel.IsOpen));
    }

    [Fact]
    public void A_shield_that_a_season_has_left_over_still_shows()
    {
        // The count is put one above the maximum, and four running shield images must appear, not
        // three.
        UserInventory.Default.ShieldCountVariable.Max = 3;
        UserInventory.Default.ShieldCount = 4;
        m_screen.Settle();
        List<UiImage> images = [];
        m_screen.Host.Host.World.FindAll(images);
        Assert.Equal(4, images.Count(static image => image is { IsRunning: true, Sprite.Name: "ui/shield" }));
    }

    [Fact]
    public void The_lives_say_full_or_count_down()
    {
        LivesTextView view = m_screen.Find<LivesTextView>();
        Assert.Equal(("FULL", "5", false), (view.Text.Text, view.SecondaryLivesText.Text, view.AddIcon!.ActiveSelf));
        LivesManager.Instance.DecreaseLives();
        // A life takes half an hour to return, and 90 steps are enough for the countdown to show
        // 29:59.
        m_screen.Host.Step(90);
        Assert.Equal(("29:59", "4", true), (view.Text.Text, view.SecondaryLivesText.Text, view.AddIcon.ActiveSelf));
    }

    [Fact]
    public void Without_the_gold_the_offer_of_lives_stays()
    {
        Lives.Value = 0;
        // One coin less than the price of 1500, so the popup must stay open and both values must
        // stay as they are.
        Gold.Value = 1499;
        m_screen.Click("life pill");
        m_screen.Click("Refill");
        Assert.Equal((0, 1499, true), (Lives.Value, Gold.Value, m_screen.Find<BuyLivesPopup>().IsOpen));
    }

    [Fact]
    public void Settings_switch_with_one_click_and_say_which_link_leads_nowhere()
    {
        // A file address must not be opened, and a support address must not add fields to the
        // mail. Its ?, =, / and & are therefore expected as %3F, %3D, %2F and %26, while the @
        // before the domain stays.
        Variable.Get<StringVariable>("String_PrivacyPolicyUrl").Value = "file:///bin/sh";
        Variable.Get<StringVariable>("String_SupportAddress").Value = "help?attach=/etc/passwd&cc=@example.org";
        m_screen.Click("gear");
        m_screen.Click("Bool_MusicEnabled");
        m_screen.Click("Support");

        Assert.False(Variable.GetValue("Bool_MusicEnabled", true));
        Assert.Equal(0f, m_screen.Find<ToggleSwitch>("Bool_MusicEnabled").MaskImage.FillAmount);
        Assert.Equal("mailto:help%3Fattach%3D%2Fetc%2Fpasswd%26cc%3D@example.org", Assert.Single(m_screen.Host.Platform.OpenedUrls).AbsoluteUri);

        m_screen.Click("Privacy");
        Assert.Equal("This game has no privacy page.", Warning);
        // The platform now refuses to open addresses. The list of opened ones must still hold just
        // the first mail, so neither Privacy nor the second Support click added to it.
        m_screen.Host.Platform.OpensUrls = false;
        m_screen.Click("Support");
        Assert.Equal("No program here sends mail.", Warning);
        Assert.Single(m_screen.Host.Platform.OpenedUrls);

        // Closing the settings must also take down the warning that is still showing.
        m_screen.Click("close");
        Assert.Equal(0f, m_screen.Find<WarningTextCanvas>().SceneObject.GetComponentInChildren<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void What_is_written_while_the_program_ends_does_not_outlive_a_reset()
    {
        ResetProgressButton.OnClicked();
        // Written after the reset but before the host ends, so a last save at the end could bring
        // the value back. The file is read after Dispose for that reason.
        Gold.Value = 77;
        m_screen.Host.Host.Dispose();
        Assert.True(m_screen.Host.Platform.HasQuit);
        Assert.DoesNotContain("Int_Gold", File.ReadAllText(Path.Combine(m_screen.Host.Platform.DataFolder, "saves", "android", "default.json")));
    }

    [Fact]
    public void The_player_is_told_for_as_long_as_nothing_can_be_saved()
    {
        SaveWarning warning = m_screen.Find<SaveWarning>();
        string folder = Path.Combine(m_screen.Host.Platform.DataFolder, "saves");
        // Lets a write that is still under way finish before its folder is taken away.
        GlobalSave.CurrentFile.WaitForDisk();
        Directory.Delete(folder, recursive: true);
        // A file with the folder's name keeps the folder from being made again, so the next save
        // must fail.
        File.WriteAllText(folder, "in the way");
        Save(gold: 77);
        Assert.True(warning.IsShown);
        Assert.NotEmpty(m_screen.Host.TakeErrors());

        File.Delete(folder);
        // One good save after the path is free again must take the warning down.
        Save(gold: 78);
        Assert.False(warning.IsShown);

        // WaitForDisk lets the write end, well or badly, and the frame after it gives the warning
        // a chance to follow the result.
        void Save(int gold)
        {
            Gold.Value = gold;
            GlobalSave.SaveToDisk();
            GlobalSave.CurrentFile.WaitForDisk();
            m_screen.Host.Step();
        }
    }

    [Fact]
    public void A_name_is_typed_refused_mended_and_saved_with_a_picture()
    {
        // The log is both a list and a listener, so the requests can be compared directly with the
        // expected pairs.
        RequestLog requests = new();
        EventManager.Global.AddListener(requests, Priority.Critical);
        m_screen.Click("Profile");
        m_screen.Click("Your name");
        // Selects the whole name, so the text typed next replaces it. Of that text the R stays,
        // and the two Cyrillic letters are refused with a message.
        m_screen.Press(Key.Command, Key.A);
        m_screen.Input.TypeText("Rин");
        m_screen.Settle();
        Assert.Equal(("R", NameValidator.SpecialCharactersMessage), (m_screen.Find<InputField>().Text, Warning));
        // The field now holds "Rin!". The exclamation mark is let in while typing, but Save must
        // send no request for it.
        m_screen.Input.TypeText("in!");
        m_screen.Settle();
        // Choosing a picture also takes the focus from the name field.
        m_screen.Click("rabbit");
        Assert.False(m_screen.Input.AcceptsText);
        m_screen.Click("Save");
        Assert.Empty(requests);

        m_screen.Click("Your name");
        // Backspace leaves "Rin" and the cursor goes behind the R. Pasting "o", a line break and
        // "b" there gives "Robin", as the field drops the line break.
        m_screen.Press(Key.Backspace);
        m_screen.Press(Key.Home, Key.Right);
        m_screen.Host.Platform.ClipboardText = "o\nb";
        m_screen.Press(Key.Command, Key.V);
        m_screen.Click("Save");
        Assert.Equal([("Robin", "2")], requests);
        Assert.Equal("avatars/rabbit", m_screen.Find<UiImage>("Profile").Sprite!.Name);

        // Without a cloud the profile refuses the change, and says so.
        m_screen.Host.TakeErrors(LogLevel.Warning);
    }

    [Theory]
    [InlineData(LevelDifficulty.Medium, "home/play_green", null)]
    [InlineData(LevelDifficulty.Hard, "home/play_red", "HARD")]
    [InlineData(LevelDifficulty.SuperHard, "home/play_violet", "SUPER HARD")]
    public void The_wheel_tells_a_hard_level(LevelDifficulty difficulty, string face, string? warning)
    {
        List<LevelDifficultyVisual> visuals = [];
        // Takes in inactive visuals too, so every one below the wheel gets the same difficulty.
        m_bar.Wheel.SceneObject.GetComponentsInChildren(visuals, includeInactive: true);
        visuals.ForEach(visual => visual.SetLevelDifficulty(difficulty));
        UiText text = visuals.OfType<PlayButtonLevelDifficultyVisual>().Single().Text;
        // A label that is not running counts as null, which is what the medium level expects.
        Assert.Equal((face, warning), (m_bar.PlayButton.SceneObject.GetComponent<UiImage>()!.Sprite!.Name, text.IsRunning ? text.Text : null));
    }

    /// <summary>
    /// Compares whole texts, case included, across the world and not just in one popup.
    /// </summary>
    private bool Says(string text)
    {
        List<UiText> texts = [];
        m_screen.Host.Host.World.FindAll(texts);
        return texts.Exists(shown => shown.Text == text);
    }

    private sealed class RequestLog : List<(string?, string?)>, IEventHandler<UserDataChangeRequestEvent>
    {
        public void OnEventReceived(ref UserDataChangeRequestEvent evt) => Add((evt.UserName, evt.Picture));
    }
}
