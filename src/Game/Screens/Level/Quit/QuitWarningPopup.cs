/*
 * Builds the warnings that follow the quit question, and fails the level once the player has
 * confirmed the last one due. AddAll makes a popup for each combination of stakes, matching the
 * choice in StakeCheck.QuitState. On confirmation, OnActionButtonClicked closes the popup and
 * enters another state if one is due; otherwise it turns the overlay off and sends LevelFailEvent.
 * Declining only closes the popup and the overlay.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Shows somebody who wants to leave what else it would cost him. If he insists, the level is lost.</summary>
public abstract class QuitWarningPopup : Popup
{
    private BoardOverlayView m_boardOverlayView = null!;
    private StakeView m_stakes = null!;
    private bool m_hadUnlimitedLives;

    /// <summary>Another warning that is due after this one.</summary>
    protected virtual UIState? NextWarning => null;

    public static void AddAll(Transform parent, BoardOverlayView overlay)
    {
        // The StakeCheck here fixes what the popup pictures and says; it isn't read from the
        // running session.
        Add<WinStreakQuitPopup>(parent, overlay, "WinStreakQuitPopup", new StakeCheck(Streak: true, Event: false));
        Add<ZivavavQuitPopup>(parent, overlay, "ZivavavQuit", new StakeCheck(Streak: false, Event: true));
        Add<ZivavavAndWinStreakQuitPopup>(parent, overlay, "ZivavavAndWinStreakQuit", new StakeCheck(Streak: true, Event: true));
    }

    protected override void OnShow()
    {
        // Taken anew at each show, to compare with the lives at the click.
        m_hadUnlimitedLives = LivesManager.Instance.HasUnlimitedLives;
        m_stakes.Refresh();
        base.OnShow();
    }

    protected override void OnActionButtonClicked()
    {
        if (BoardOverlayView.IsTooLate)
            return;
        base.OnActionButtonClicked();
        ExitPopup();

        // Unlimited lives may have ended while it was up, and only the first question names the life.
        bool costsLifeNow = m_hadUnlimitedLives && !LivesManager.Instance.HasUnlimitedLives;
        // If unlimited lives ran out meanwhile, Quit asks again, now naming the life. A warning
        // entered from there records false at 280's check, so confirming it isn't sent back a
        // second time.
        if ((costsLifeNow ? UIStatesDbConstants.Quit : NextWarning) is { } next)
        {
            next.Enter();
            return;
        }

        // Reached only when no other popup follows, since the next one still needs the overlay.
        m_boardOverlayView.DisableOverlay();
        GameSession.Current?.EventManager.SendEvent(new LevelFailEvent(isFromQuit: true));
    }

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        m_boardOverlayView.DisableOverlay();
    }

    private static void Add<T>(Transform parent, BoardOverlayView overlay, string stateName, StakeCheck stakes)
        where T : QuitWarningPopup, new()
    {
        PopupKit kit = PopupKit.Framed(parent, stateName, "Are You Sure?", Hue.Red);
        kit.Dim.Color = Kit.Dim.WithAlpha(0.2f);
        StakeView view = new(kit.Body, stakes);
        kit.AddActionButton("Give up", Hue.Red);
        kit.Finish<T>(p =>
        {
            p.m_boardOverlayView = overlay;
            p.m_stakes = view;
        });
    }
}

public sealed class WinStreakQuitPopup : QuitWarningPopup
{
    /// <summary>
    /// Asked at the click, not at the show. QuitState picks this popup when only the streak is at
    /// stake, so this catches event progress that has come up since.
    /// </summary>
    protected override UIState? NextWarning => StakeCheck.Current.Event ? UIStatesDbConstants.ZivavavQuit : null;
}

public sealed class ZivavavQuitPopup : QuitWarningPopup;

public sealed class ZivavavAndWinStreakQuitPopup : QuitWarningPopup;
