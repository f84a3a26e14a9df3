/*
 * Builds a popup whose one action opens the device's notification settings and then closes it. The
 * action button and the exit button both end in OnExitPopupButtonClicked, which goes back to the
 * settings popup unless this one was entered with IsForced.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Leads a player who once refused notifications to the device's settings.</summary>
public sealed class NotificationEnablePopup : Popup
{
    private bool m_isForced;

    public static NotificationEnablePopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "NotificationEnablePopup", "Notifications");
        kit.AddPicture("ui/otter_neutral").Transform.AddIcon("ui/bell", 150f, new Vector2(230f, 110f));
        kit.Body.AddParagraph("We can show you reminders\nwhile the game is open.");
        kit.AddActionButton("Allow");
        return kit.Finish<NotificationEnablePopup>();
    }

    protected override void OnShow()
    {
        base.OnShow();
        // Read at each showing, so an earlier value does not linger; a missing parameter counts as
        // false.
        m_isForced = UIStateManager.TryGetParameter("IsForced", out bool isForced) && isForced;
    }

    protected override void OnActionButtonClicked()
    {
        NotificationService.Instance.OpenSettingsPage();
        OnExitPopupButtonClicked();
    }

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        if (!m_isForced)
            UIStatesDbConstants.SettingsPopup!.Enter();
    }
}
