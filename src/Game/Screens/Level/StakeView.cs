/*
 * Draws the stakes of a quit warning in a popup's body. The constructor adds pictures only for the
 * stakes it is given, and Refresh fills them with current values, so it has to run before each
 * show.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.WinStreak;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.LiveOps;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Shows a frightened otter beside what is at stake.</summary>
internal sealed class StakeView
{
    /// <summary>
    /// Indexed by streak minus one: a streak of 1 shows the wooden chest, 4 the violet one. While
    /// the streak picture exists, Refresh needs a streak from 1 to 4.
    /// </summary>
    private static readonly string[] s_streakVisuals = ["ui/chest_wood", "ui/chest_blue", "ui/chest_red", "ui/chest_violet"];

    /// <summary>
    /// Null when the streak isn't among the stakes; Refresh then skips the lookup too, so a streak
    /// of 0 does no harm.
    /// </summary>
    private readonly UiImage? m_streakImage;
    private readonly Pill? m_eventProgress;

    /// <summary>Adds the picture and a line below it to the body of a popup.</summary>
    public StakeView(Transform body, StakeCheck stakes)
    {
        Transform scene = body.AddScene("ui/otter_afraid");
        RectTransform things = scene.AddColumn(0f);
        // Two pictures share the room at 180 each, one alone gets 270. The heart is drawn at 0.8
        // of that, 144 or 216.
        float size = stakes is { Streak: true, Event: true } ? 180f : 270f;
        if (stakes.Streak)
            m_streakImage = things.AddIcon(s_streakVisuals[0], size);
        if (stakes.Event)
            m_eventProgress = things.AddReward("board/heart_red", "", size * 0.8f);
        body.AddParagraph(stakes switch
        {
            { Event: false } => "You will lose your win streak!",
            { Streak: false } => "You will lose what you have collected!",
            _ => "You will lose your win streak and what you have collected!",
        });
    }

    public void Refresh()
    {
        m_streakImage?.Sprite = Kit.GetSprite(s_streakVisuals[WinStreakManager.Shared.Streak - 1]);
        if (m_eventProgress is null || GameSession.Current?.GetSystem<ZivavavManager>() is not { } collecting)
            return;
        // Without a target icon, the picture shown so far stays.
        m_eventProgress.Icon.Sprite = collecting.TargetIcon ?? m_eventProgress.Icon.Sprite;
        m_eventProgress.Text.Text = LevelPopupParts.Digits(collecting.ProgressAtStake);
    }
}
