/*
 * Shows a button whenever an event says that admin mode is on, hides it when the event says off,
 * and opens the admin panel on a click.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.App.Admin;

/// <summary>Shows the button of the admin panel in admin mode.</summary>
public sealed class MainAdminPanelActivator : Component, IEventHandler<AdminModeEnabledStateChangedEvent>
{
    public Button Button { get; set; } = null!;

    public void OnEventReceived(ref AdminModeEnabledStateChangedEvent evt) => Button.SceneObject.SetActive(evt.AdminModeEnabled);

    protected override void OnCreated()
    {
        this.Listen<AdminModeEnabledStateChangedEvent>();
        // The panel is looked up at the click, so it may be created after this button. Without one
        // the click does nothing.
        Button.Clicked.Add(static () => MainAdminPanel.Instance?.IsOpen = true);
    }
}
