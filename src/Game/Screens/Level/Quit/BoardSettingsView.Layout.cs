/*
 * Builds the settings of a level: a gear in the lower right corner, and above it switches for
 * sound and music and a button for leaving. Add creates the objects, hands them to the
 * BoardSettingsView component and then connects the clicks. AddSwitch ties a button to a
 * BoolVariable: a click flips the variable and reports it, while a BoolObserver passes the value
 * to SwitchLook, which repaints the button.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Board.Analytics;
using Tallbrook.Board.Flow;
using Tallbrook.Board.View;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

public sealed partial class BoardSettingsView
{
    private const float ButtonSize = 140f;
    private const float ButtonPitch = 165f;

    public static BoardSettingsView Add(Transform parent, BoardOverlayView overlay)
    {
        Canvas canvas = parent.AddScreen("Settings", BackOrder);
        // The gear comes in with the bar of power-ups, on which it stands.
        RectTransform area = canvas.Transform.AddArea("Slide");
        BoardSlidingUI sliding = parent.SceneObject.GetComponentInChildren<BoardSlidingUI>(includeInactive: true)!;
        // Puts a new collection in place of the old one, with the groups that were there before
        // kept in front.
        sliding.AnimationGroups = [.. sliding.AnimationGroups, BoardHud.AddSlide(area, new Vector2(0f, -400f))];
        RectTransform handle = area.AddRect("Handle", Vector2.Zero, Vector2.Zero).Pin(Alignment.BottomRight, -95f, 125f);
        SoundingButton gear = handle.AddRoundButton("ui/gear", size: 128f);
        RectTransform row = handle.AddRect("Row", Vector2.Zero, Vector2.Zero);
        SoundingButton[] buttons =
        [
            AddSwitch(row, "Bool_SoundsEnabled", "ui/sound", AnalyticsToggleType.Sounds),
            AddSwitch(row, "Bool_MusicEnabled", "ui/music", AnalyticsToggleType.Music),
            row.AddRoundButton("level/leave", Hue.Red, ButtonSize),
        ];
        // The gear takes the place at 0, hence the +1: the three buttons lie 165, 330 and 495
        // above it.
        foreach ((int index, SoundingButton button) in buttons.Index())
            button.SceneObject.RectTransform.AnchoredPosition = new Vector2(0f, ButtonPitch * (index + 1));

        BoardSettingsView view = canvas.SceneObject.AddComponent<BoardSettingsView>(v =>
        {
            v.m_overlayView = overlay;
            v.m_canvas = canvas;
            v.m_handle = handle;
            // Read from the handle after it has been pinned, so a change of the pin above carries
            // over by itself.
            v.m_handleOffPos = handle.AnchoredPosition;
            v.m_row = row.SceneObject.AddComponent<CanvasGroup>();
            v.m_settings = [.. buttons.Select(static button => new Setting(button.SceneObject.RectTransform))];
        });
        view.ToggleConsumer = view.ReportInLevel(AnalyticsToggleType.Level_Settings);
        // Connected only now, because the view's methods need the fields set in the callback
        // above.
        gear.Clicked.Add(view.ToggleSettingsVisibility);
        // The button for leaving must stay the last in the array; a new switch belongs before it.
        buttons[^1].Clicked.Add(static () => UIStatesDbConstants.Quit!.Enter());
        // A press on the dimmed board, or Escape, closes the settings and takes the overlay away
        // with them.
        overlay.Graphic.SceneObject.AddComponent<Button>(b => b.AnswersEscape = true).Clicked.Add(() => view.HideSettings(disableOverlay: true));
        return view;
    }

    private static SoundingButton AddSwitch(Transform row, string variableName, string icon, AnalyticsToggleType report)
    {
        BoolVariable setting = Variable.Get<BoolVariable>(variableName);
        SoundingButton button = row.AddRoundButton(icon, Hue.Green, ButtonSize);
        BoardAnalyticsToggleConsumer analytics = button.ReportInLevel(report);
        // The assignment yields the new value, so the report gets the state after the click: a
        // press on a switch that is on reports false.
        button.Clicked.Add(() => analytics.Consume(setting.Value = !setting.Value));
        SwitchLook look = new(button, icon);
        // The button is repainted by way of the variable and not by the click, which only has to
        // change the value.
        button.SceneObject.AddComponent<BoolObserver>(o => (o.Variable, o.Consumers) = (setting, [look]));
        return button;
    }

    private sealed class SwitchLook(SoundingButton button, string icon) : IConsumer<bool>
    {
        public void Consume(bool value)
        {
            button.Look = EngineHost.Current.Assets.Get<ButtonLook>(value ? "look/round_green" : "look/round_grey");
            // Each switch needs a second sprite named after the first: ui/sound turns into
            // ui/sound_off.
            button.Icon!.Sprite = Kit.GetSprite(value ? icon : icon + "_off");
        }
    }
}
