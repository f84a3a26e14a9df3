/*
 * Builds the developers' tools below a given parent: a row of small buttons and one object that
 * carries the managers and panels. Add first creates the buttons and the components that use them,
 * then an AdminModeCallback that shows or hides some of them as the mode changes.
 * AdminModeManager, on the same object, is what switches the mode.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.App.Admin;

/// <summary>Puts together what admin mode offers.</summary>
public static class AdminTools
{
    private const float ButtonScale = 0.45f;

    public static void Add(Transform parent)
    {
        Transform buttons = parent.AddScreen("Admin buttons", CanvasOrder.Tools - 1).Transform;
        SceneObject tools = new("Admin", parent);
        tools.AddComponent<AdminModeManager>();
        tools.AddComponent<MainAdminPanelActivator>(activator => activator.Button = AddButton(buttons, "Admin", 0));
        tools.AddComponent<MainAdminPanel>(panel => panel.Rows = parent.AddToolRows("Admin panel"));
        tools.AddComponent<DebugPanel>(panel =>
        {
            panel.Trigger = AddButton(buttons, "Options", 1);
            panel.Rows = parent.AddToolRows("Debug options");
        });
        LevelExplorationManager levels = LevelExplorationManager.Add(tools, AddButton(buttons, "Levels", 2));
        Button[] shortcuts = [AddButton(buttons, "Win", 3), AddButton(buttons, "Lose", 4)];
        shortcuts[0].Clicked.Add(InGameOptionsTabController.CompleteLevel);
        shortcuts[1].Clicked.Add(InGameOptionsTabController.FailLevel);
        LevelDebugButtons levelButtons = tools.AddComponent<LevelDebugButtons>(shown => shown.Buttons = shortcuts);
        // Comes after the level tools because its handlers capture them.
        tools.AddComponent<AdminModeCallback>(callback =>
        {
            callback.OnModified += levels.PanelTogglerButton.SceneObject.SetActive;
            callback.OnModified += isOn => levelButtons.Enabled = isOn;
            // Hiding the toggler button alone would leave an open panel on the screen with no way
            // to close it.
            callback.OnFalse += () => levels.Panel.SetActive(false);
        });
        AdminContentPopup.Add(parent);
    }

    private static SoundingButton AddButton(Transform parent, string label, int place)
    {
        // The size after scaling, which the offsets need. Place 0 is pinned at 0.55 widths and
        // place 3 at 3.55, so neighbours lie exactly one scaled width apart.
        Vector2 size = Kit.SmallButton * ButtonScale;
        SoundingButton button = parent.AddButton(label, Hue.Blue, Kit.SmallButton).Pin(Alignment.TopLeft, (place + 0.55f) * size.X, -0.55f * size.Y);
        button.Transform.LocalScale = new Vector3(ButtonScale, ButtonScale, 1f);
        // Buttons start hidden and stay so until something activates them.
        button.SceneObject.SetActive(false);
        return button;
    }
}
