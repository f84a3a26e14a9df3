/*
 * Asks for a first confirmation before the level is left, and says whether it costs a life. It
 * takes over the board's overlay from the settings panel: OnShow closes the panel but leaves the
 * overlay on. Confirming leads to a warning if StakeCheck finds more at stake, otherwise to
 * LevelQuitHelper; declining turns the overlay off.
 */
using System.Numerics;
using Tallbrook.Board.Flow;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Asks whether the player really wants to leave the level.</summary>
public sealed class QuitPopup : Popup
{
    private BoardOverlayView m_boardOverlayView = null!;
    private BoardSettingsView m_boardSettingsView = null!;
    private UiText m_lossText = null!;
    private UiText m_infoText = null!;

    public static QuitPopup Add(Transform parent, BoardOverlayView overlay, BoardSettingsView settings)
    {
        PopupKit kit = PopupKit.Framed(parent, "Quit", "Leave the Level?", Hue.Red);
        // The board's overlay dims already.
        kit.Dim.Color = Kit.Dim.WithAlpha(0.2f);
        Transform life = kit.Body.AddScene("ui/otter_afraid").AddIcon("ui/life", 300f).Transform;
        UiText loss = life.AddText("-1", TextLook.Title.On(Hue.Red).Sized(110f), new Vector2(0f, 12f));
        UiText info = kit.Body.AddParagraph("");
        kit.AddActionButton("Leave", Hue.Red);
        return kit.Finish<QuitPopup>(p =>
        {
            p.m_boardOverlayView = overlay;
            p.m_boardSettingsView = settings;
            p.m_lossText = loss;
            p.m_infoText = info;
        });
    }

    protected override void OnShow()
    {
        base.OnShow();
        DescribeLoss();
        m_boardSettingsView.HideSettings(disableOverlay: false);
        // HideSettings would do this only after the slide, and not at all if the panel was closed
        // already.
        m_boardSettingsView.MoveSettingButtonBack();
    }

    /// <summary>Unlimited lives may end while it is up.</summary>
    protected override void OnUpdate()
    {
        if (IsOpen)
            DescribeLoss();
    }

    protected override void OnActionButtonClicked()
    {
        // The click is ignored and the popup stays open.
        if (BoardOverlayView.IsTooLate)
            return;
        if (StakeCheck.Current.QuitState is { } warning)
        {
            // The overlay stays on here, because the warning needs it next and turns it off
            // itself.
            ExitPopup();
            warning.Enter();
        }
        else if (LevelQuitHelper.TryQuit(quit: true))
        {
            ExitPopup();
        }
    }

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        m_boardOverlayView.DisableOverlay();
    }

    /// <summary>
    /// Sets both texts from one reading of the lives, so the symbol and the sentence can't
    /// disagree.
    /// </summary>
    private void DescribeLoss() => (m_lossText.Text, m_infoText.Text) = LivesManager.Instance.HasUnlimitedLives
        ? (LivesTextView.InfinitySymbol, "Your lives are unlimited!")
        : ("-1", "You will lose a life!");
}
