/*
 * Works the admin tools in a running game that starts at level 11: the tapped code, the choice of
 * level, the editing of the board, the debug options and the reset. The constructor waits for the
 * home screen, from which each test sets out. TapCode and Click turn areas and captions into
 * pointer clicks on the screen, while some steps call the tools directly. Faults that the player
 * gathers on the way are checked at the end of the tests that walk through the tools.
 */
using System.Numerics;
using Tallbrook.App;
using Tallbrook.App.Admin;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Player;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.App;

public sealed class AdminTests : IDisposable
{
    private readonly GamePlayer m_player = GamePlayer.AtLevel(11);

    public AdminTests() => m_player.WaitForHome();

    /// <summary>
    /// Looked up at each use, because starting a level replaces the session. Use it only while a
    /// level is running.
    /// </summary>
    private static GameSession Session => GameSession.Current!;

    public void Dispose() => m_player.Dispose();

    [Fact]
    public void The_code_switches_admin_mode_which_outlives_the_run()
    {
        int[] code = Screen.Find<AdminModeManager>()[0].AreasToTouch;
        // Four right taps, then the first area again, then the rest. The sequence ends in the
        // whole code and still must not count: a wrong tap throws the progress away and is not
        // taken as a new beginning.
        TapCode([.. code[..4], code[0], .. code[1..]]);
        Assert.DoesNotContain(Screen.Buttons, button => button.Screen == "Admin buttons");

        // A stray tap ahead of the code does no harm.
        TapCode([8, .. code]);
        m_player.Restart();
        m_player.WaitForHome();
        Assert.Equal(3, Screen.Buttons.Count(button => button.Screen == "Admin buttons"));
        Click("Admin", "Config");
        Assert.Contains("Falling", Screen.TextsOf("Admin panel"));
        Click("Levels", "Info", "Tests", "Close");

        // The same code switches the mode off again, but the note that it was once on stays.
        TapCode(code);
        Assert.DoesNotContain(Screen.Buttons, button => button.Screen == "Admin buttons");
        Assert.True(Config.Get("AdminModeEnabledAtLeastOnce", false));
        Assert.Empty(m_player.Faults);
    }

    [Fact]
    public void An_admin_starts_any_level_shapes_its_board_and_ends_it()
    {
        AdminMode.IsEnabled = true;
        Click("Levels");
        LevelExplorationManager levels = Screen.Find<LevelExplorationManager>()[0];
        (Button Button, string Digits)[] steps =
        [
            (levels.UpButtons[0], "111"), (levels.DownButtons[2], "110"), (levels.DownButtons[2], "119"), (levels.NextLevelButton, "120"),
            (levels.DownButtons[0], "020"), (levels.DownButtons[1], "010"),
        ];
        // From 011, the buttons with index 0, 1 and 2 change hundreds, tens and ones. A single
        // digit wraps without touching its neighbours, 110 to 119, while the button for the next
        // level carries, 119 to 120.
        foreach ((Button button, string digits) in steps)
        {
            // The button is found by identity. The digits only name the step.
            m_player.Press(digits, found => found.Button == button);
            Assert.Equal(digits, string.Concat(levels.DigitTexts.Select(text => text.Text)));
        }

        Click("Play");
        m_player.WaitForLevel();
        Assert.Equal((10, GameSessionTriggerType.Admin), (LevelUtility.CurrentLevel, Session.StartTrigger));

        m_player.Wait(2);
        // Disabled slots hold no items, so the 31st enabled one is taken.
        int slot = Enumerable.Range(0, Session.Level.SlotCount).Where(Session.BoardManager.GetSlotEnabled).ElementAt(30);
        // Tries a grid of 50 by 50 points, row by row, until one falls on the slot. Point 125 is
        // column 25 of row 2, at half the width and a twenty-fifth of the height.
        Vector2 pixel = Enumerable.Range(0, 2500).Select(i => new Vector2(i % 50, i / 50) / 50f * m_player.Host.View.Size)
            .First(point => Session.BoardViewManager.ScreenPositionToSlot(point, out int found) && found == slot);
        InGameOptionsTabController.ShowBoosterPlacementMenu();
        m_player.Wait(0.5);
        m_player.Host.Input.PressPointer(pixel);
        // The pointer must stay down this long for the menu to open. While it is open, the board
        // takes no input.
        m_player.Wait(0.7);
        m_player.Host.Input.ReleasePointer(pixel);
        m_player.Wait(0.2);
        Assert.False(Session.InputManager.InputEnabled);
        m_player.Press("AdminContent", "tnt");
        m_player.WaitForLevel();
        Assert.Equal(508804199, Session.BoardManager.GetItem(slot, Layer.Default).TemplateId);
        InGameOptionsTabController.ShowBoosterPlacementMenu();

        // CreateDisco takes no argument and reads its slot from this variable.
        Variable.Get<IntVariable>("Int_Disco_Slot").Value = slot;
        InGameOptionsTabController.CreateDisco();
        Item disco = Session.BoardManager.GetItem(slot, Layer.Default);
        Assert.Equal(320483454, disco.TemplateId);
        InGameOptionsTabController options = Screen.Find<InGameOptionsTabController>()[0];
        options.IsGunMode = true;
        // The shot goes to the neighbouring slot, and the blast has to reach the disco, whose
        // handle then turns invalid.
        options.OnClick(slot + 1);
        m_player.WaitFor("the blast", () => !disco.IsValid);
        m_player.WaitForLevel();

        Variable.Get<BoolVariable>("Bool_ShowLevelDebugButtons").Value = true;
        m_player.WaitFor("the level's buttons", () => Screen.Buttons.Any(button => button is { Screen: "Admin buttons", Name: "Win" }));
        Click("Options", "Complete Level", "Close");
        m_player.WaitForResult();
        Assert.Empty(m_player.Faults);
    }

    [Fact]
    public void Every_option_can_be_used_in_a_level()
    {
        AdminMode.IsEnabled = true;
        m_player.StartLevel();
        InGameOptionsTabController tab = Screen.Find<InGameOptionsTabController>()[0];
        (int moves, int gold) = (Session.MoveCounter.MovesLeft, Variable.GetValue("Int_Gold", 0));
        // Shows one option at a time in a panel of its own, so that its texts can be told from
        // those of the others.
        Gui rows = tab.Transform.Parent.AddToolRows("One option");
        rows.SceneObject.SetActive(true);

        // The first would end the level, and the second needs a cloud.
        foreach (DebugOption option in tab.Options.Where(option => option.Label is not ("Complete Level" or "CopyFcmToken")).OrderBy(option => option.Label == "Fail Level"))
        {
            // Sorting by this comparison puts false before true, so Fail Level comes last. By then
            // each option with "+1" has been clicked once, and the hammer is on.
            if (option.Label == "Fail Level")
                Assert.Equal((moves + 1, gold + 1, true), (Session.MoveCounter.MovesLeft, Variable.GetValue("Int_Gold", 0), tab.IsHammerMode));
            rows.Draw = gui =>
            {
                gui.FitToScreen(2f);
                using Gui.Group window = gui.Window();
                option.Draw(gui);
            };
            // The new Draw needs frames to put its texts on the screen before they are looked up.
            m_player.Step(2);
            // Clicks "+1" where the option has one, otherwise the text that ends with its label.
            // Single throws if that is not exactly one text.
            Click(Screen.TextsOf("One option").Single(text => text == "+1" || (text.EndsWith(option.Label) && !Screen.TextsOf("One option").Contains("+1"))));
        }

        Assert.Equal(0, InGameOptionsTabController.MoveCount);
        Assert.Empty(m_player.Faults);
    }

    [Fact]
    public void A_reset_deletes_the_player_and_nothing_else()
    {
        // A file of another's making among the saves, which the reset must spare.
        string letter = Path.Combine(ApplicationUtility.PersistentDataPath, "saves", "letter.txt");
        File.WriteAllText(letter, "mine");
        DebugOptions.ResetProgress();
        m_player.Restart();
        // Waits for a level and not for the home screen, because a new player begins in level 1.
        m_player.WaitForLevel();
        Assert.Equal(1, LevelUtility.CurrentLevel);
        Assert.True(File.Exists(letter));
    }

    private void TapCode(int[] areas)
    {
        foreach (int area in areas)
        {
            // Areas count from 0 in rows of three, and the first row has the greatest y. Area 5
            // gives (2.5, 1.5) / 3, which is five sixths of the width and half the height.
            m_player.Click(new Vector2((area % 3) + 0.5f, 2.5f - (area / 3)) / 3f * m_player.Host.View.Size);
            m_player.Wait(0.1);
        }

        m_player.Wait(0.5);
    }

    /// <summary>Of texts that are alike, that of the tool which was opened last.</summary>
    private void Click(params string[] captions)
    {
        foreach (string caption in captions)
        {
            m_player.Wait(0.2);
            // The sorting order leaves out the game's own screens, which may show the same caption
            // below the tools.
            UiText text = Screen.Find<UiText>().Last(text => text.Text == caption && text.IsRunning
                && text.SceneObject.GetComponentInParent<Canvas>()!.SortingOrder >= CanvasOrder.Tools - 1);
            // The click needs pixels, so the centre of the text goes from its own space to the
            // world and through the camera.
            m_player.Click(SharedScene.Camera.WorldToPixel(text.Transform.ToWorldPoint(new Vector3(text.RectTransform.Rect.Center, 0f))));
        }

        m_player.Wait(0.2);
    }
}
