/*
 * Puts the shared shop front on a page of the home screen and keeps its views up to date. They are
 * refreshed when the component is enabled and at each change of page, whichever page the event
 * names, so that levels reached or offers ended meanwhile are taken into account.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Economy;

/// <summary>The shop's page of the home screen.</summary>
public sealed class ShopManager : BaseShopManager<ShopManager>, IEventHandler<NavigationPageChangedEvent>
{
    /// <param name="bottomBar">How much of the page the navigation covers.</param>
    public static ShopManager Add(Transform page, float bottomBar)
    {
        RectTransform root = page.AddArea("Shop");
        ShopFront.Add(root, bottomBar);
        return root.SceneObject.AddComponent<ShopManager>();
    }

    public void OnEventReceived(ref NavigationPageChangedEvent evt) => RefreshLoadedViews();

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Listen<NavigationPageChangedEvent>();
    }

    protected override void OnEnabled() => RefreshLoadedViews();
}
