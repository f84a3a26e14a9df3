/*
 * Builds the settings popup: a well of rows that each join an icon, a label and a switch bound to
 * a named variable, and below it the link buttons and a note. AddRow makes a row and connects its
 * switch to the reporting. The support and privacy buttons exist before the popup does, so the
 * callback given to Finish stores them in its fields.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

public sealed partial class SettingsPopup
{
    private const float RowHeight = 128f;

    /// <summary>
    /// Filled by the callback in Add; OnCreated attaches the click handlers to it and so needs it
    /// set by then.
    /// </summary>
    private Button m_supportButton = null!;
    private Button m_privacyButton = null!;

    public static SettingsPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "SettingsPopup", "Settings");
        RectTransform well = kit.Body.AddWell(new Vector2(PopupKit.InnerWidth, 0f)).LineUp(0f, new Padding(20f));
        AddRow(well, "ui/sound", "Sounds", "Bool_SoundsEnabled", AnalyticsToggleType.Sounds);
        AddRow(well, "ui/music", "Music", "Bool_MusicEnabled", AnalyticsToggleType.Music);
        AddRow(well, "ui/bulb", "Hints", "Bool_HintsEnabled", AnalyticsToggleType.Hints);
        // On a device without a vibrator the switch would do nothing, so its row is left out.
        if (NorbelVibration.HasVibrator)
            AddRow(well, "ui/vibration", "Vibration", "Bool_VibrationsEnabled", AnalyticsToggleType.Vibration);
        ToggleSwitch notifications = AddRow(well, "ui/bell", "Notifications", "Bool_NotificationsEnabled", AnalyticsToggleType.NULL);
        // This switch also has to follow the device's permission. The listener is given the switch
        // as it is added, because its OnCreated uses it.
        notifications.SceneObject.AddComponent<NotificationSettingChangeListener>(l => l.ToggleSwitch = notifications);

        Transform links = kit.Body.AddRow(16f);
        Vector2 size = new(277f, 116f);
        links.AddButton("Passport", Hue.Blue, size).SceneObject.AddComponent<UIStateTriggerButton>(b => b.State = PopupKit.FindState("PassportPopup"));
        Button support = links.AddButton("Support", Hue.Blue, size);
        Button privacy = links.AddButton("Privacy", Hue.Blue, size);
        kit.Body.AddText("This game runs offline. Other players are simulated.", TextLook.Body.Sized(32f), width: PopupKit.InnerWidth);
        // The button goes into this popup's body, but its question goes under parent, beside the
        // popup and not within it.
        if (ApplicationUtility.IsSandbox)
            ResetProgressButton.Add(kit.Body, parent);
        return kit.Finish<SettingsPopup>(p =>
        {
            p.m_supportButton = support;
            p.m_privacyButton = privacy;
        });
    }

    private static ToggleSwitch AddRow(Transform well, string icon, string label, string variable, AnalyticsToggleType report)
    {
        Transform row = well.AddRect(label, Vector2.Zero, new Vector2(800f, RowHeight));
        row.AddIcon("ui/round_blue", 104f, new Vector2(-344f, 0f)).Transform.AddIcon(icon, 66f, new Vector2(0f, 4f));
        row.AddText(label, TextLook.Heading, new Vector2(-46f, 0f), 440f).Alignment = Alignment.Left;
        ToggleSwitch view = row.AddSwitch(variable, new Vector2(294f, 0f));
        view.Toggle.ValueChanged.Add(view.ReportAtHome(report).Consume);
        return view;
    }
}
