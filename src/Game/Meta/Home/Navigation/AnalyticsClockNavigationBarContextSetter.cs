/*
 * Writes "store" to the context name variable while the shop page is selected and "meta" for the
 * other pages, following the navigation bar's selection event from creation until destruction.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta;

/// <summary>Tells the clocks of the analytics whether the player is in the shop.</summary>
public sealed class AnalyticsClockNavigationBarContextSetter : Component
{
    public NavigationBar NavigationBar { get; set; } = null!;

    public StringVariable CurrentContextNameVariable { get; set; } = null!;

    protected override void OnCreated() => NavigationBar.OnSelectedIndexChanged += SetContext;

    /// <summary>
    /// Enabling sets "meta" directly, without waiting for the bar to report a selection.
    /// </summary>
    protected override void OnEnabled() => SetContext(MainMenuPageController.HomePage);

    protected override void OnDestroyed() => NavigationBar.OnSelectedIndexChanged -= SetContext;

    private void SetContext(int page) => CurrentContextNameVariable.Value = page == MainMenuPageController.ShopPage ? "store" : "meta";
}
