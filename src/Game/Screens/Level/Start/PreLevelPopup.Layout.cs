/*
 * Builds the popup shown before a level and writes its heading. Build lays out the rows for any
 * popup derived from PreLevelPopup, and hands the finished elements to its fields; Add uses it for
 * the one at home. The goal and booster elements are made once and reused, and ShowTitle runs
 * again whenever the popup prepares itself for a level.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.PowerUps;
using Tallbrook.Board.WinStreak;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

public partial class PreLevelPopup
{
    /// <summary>
    /// With more goals than this, ShowGoals scales the whole row down to 0.82.
    /// </summary>
    private const int GoalsInFullSize = 4;
    private const float CrowdedGoalsScale = 0.82f;

    /// <summary>
    /// The order matters: elements and definitions are both made from this list, and ShowBoosters
    /// pairs them by index.
    /// </summary>
    private static readonly string[] s_boosters = ["rocket", "tnt", "light_ball"];

    private UiText m_difficultyText = null!;
    private Transform m_goalRow = null!;

    public static PreLevelPopup Add(Transform parent)
    {
        PreLevelPopup popup = Build<PreLevelPopup>(parent, "PreLevel", "Play", WinStreakChestContext.Start);
        // Set here rather than in Build, so other popups made by Build don't report as the one at
        // home.
        popup.ExitToggleConsumer = popup.ReportAtHome(AnalyticsToggleType.Board_Entry);
        return popup;
    }

    private protected static T Build<T>(Transform parent, string stateName, string action, WinStreakChestContext streakContext)
        where T : PreLevelPopup, new()
    {
        PopupKit kit = PopupKit.Framed(parent, stateName, "");
        RectTransform body = kit.Body;
        UiText difficulty = body.AddText("", TextLook.Heading, width: PopupKit.InnerWidth);
        body.AddText("Goals", TextLook.Heading);
        RectTransform goalRow = body.AddRow(18f);
        // Makes as many elements as a level may have goals; ShowGoals switches off those it
        // doesn't need.
        PreLevelPopupGoalUIElement[] goals = [.. Enumerable.Range(0, LevelV2.MaxGoals).Select(_ => PreLevelPopupGoalUIElement.Add(goalRow))];
        WinStreakUIController.Add(body, streakContext);
        body.AddText("Choose boosters", TextLook.Heading);
        RectTransform boosterRow = body.AddRow(48f);
        PreLevelPopupBoosterUIElement[] boosters = [.. s_boosters.Select(name => PreLevelPopupBoosterUIElement.Add(boosterRow, name))];
        body.AddRect("Gap", Vector2.Zero, Vector2.Zero);
        kit.AddActionButton(action);
        return kit.Finish<T>(p =>
        {
            p.m_title = kit.Title!;
            p.m_difficultyText = difficulty;
            p.m_goalElements = goals;
            p.m_goalRow = goalRow;
            p.m_plbDefinitions = [.. s_boosters.Select(static name => EngineHost.Current.Assets.Get<PreLevelBoosterDefinition>("boosters/" + name))];
            p.m_plbElements = boosters;
            p.m_tutorialCanvasGroup = AddTutorial(boosterRow);
        });
    }

    /// <summary>Stands above the boosters and lets the pointer through.</summary>
    private static CanvasGroup AddTutorial(RectTransform boosterRow)
    {
        // Kept out of the layout, or the bubble would take a place in the row and push the
        // boosters aside.
        RectTransform bubble = boosterRow.AddFrame(new Vector2(900f, 420f), new Vector2(0f, 326f)).OutsideLayout();
        bubble.AddIcon("ui/otter_face_cheering", 260f, new Vector2(-285f, 0f));
        bubble.AddParagraph("Boosters give you a head start. Tap all three, they are free for this try!", place: new Vector2(130f, 0f), width: 540f);
        // Starts transparent; Explain fades it in.
        return bubble.SceneObject.AddComponent<CanvasGroup>(g => (g.Alpha, g.BlocksPointer) = (0f, false));
    }

    private void ShowTitle()
    {
        (Hue hue, string ribbon, string warning) = m_nextLevel?.Difficulty switch
        {
            LevelDifficulty.Hard => (Hue.Red, "ui/ribbon_red", "Hard level"),
            LevelDifficulty.SuperHard => (Hue.Violet, "ui/ribbon_violet", "Super hard level"),
            _ => (Hue.Blue, "ui/ribbon_blue", ""),
        };
        (string track, IntVariable number) = CaptainsLeagueUtility.IsActive
            ? ("League ", CaptainsLeagueUtility.CurrentCaptainsLeagueLevel)
            : ("Level ", UserInventory.Default.CurrentLevel);
        m_title.Text = track + LevelPopupParts.Digits(number.Value);
        m_title.Material = TextLook.Title.On(hue).Material;
        // Any hue but violet gets the red. For a blue title that doesn't matter, as the text is
        // hidden.
        m_difficultyText.Color = Color.FromHex(hue == Hue.Violet ? "#5a22c4" : "#cf1440");
        // The title's parent must carry the ribbon's UiImage.
        m_title.Transform.Parent!.SceneObject.GetComponent<UiImage>()!.Sprite = Kit.GetSprite(ribbon);
        // Decided before the multiplier is appended. On a normal level the text may become ":
        // rewards x" and a number, but it stays hidden; a hard level with a multiplier of 2 reads
        // "Hard level: rewards x2".
        m_difficultyText.SceneObject.SetActive(warning.Length > 0);
        if (m_nextLevel is not null && RewardService.Instance.TryGetRewardMultiplier(m_nextLevel.Difficulty, out int multiplier))
            warning += ": rewards x" + LevelPopupParts.Digits(multiplier);
        m_difficultyText.Text = warning;
    }
}
