/*
 * Frames the ladder of rewards in a popup and passes its own showing and hiding on to the ladder.
 * Add builds the frame and hands the view over through Finish; OnCreated already relies on that
 * field. The action button closes the popup and leads back to the event's card.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Lists the rewards of the collecting event.</summary>
public sealed class ZivavavDetailsPopup : Popup
{
    private ZivavavDetailsView m_detailsView = null!;

    public static ZivavavDetailsPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "ZivavavDetailsPopup", "Rewards", Hue.Violet);
        ZivavavDetailsView view = ZivavavDetailsView.Add(kit.Body.AddWell(new Vector2(PopupKit.InnerWidth, 1000f)));
        kit.AddActionButton("Back", Hue.Blue);
        return kit.Finish<ZivavavDetailsPopup>(popup => popup.m_detailsView = view);
    }

    public void OpenZivavavStartPopup()
    {
        ExitPopup();
        // If the start popup is open already, closing this one is enough. Otherwise OpenCard
        // decides, which may first end an expired event.
        if (UIStatesDbConstants.ZivavavStartPopup is { } start && !start.Identities.Exists(static identity => identity.IsOpen()))
            DI.Resolve<MainZivavavController>().OpenCard();
    }

    protected override void OnCreated() => m_detailsView.Initialize(overrideInitialized: false);

    protected override void OnActionButtonClicked() => OpenZivavavStartPopup();

    protected override void OnShow()
    {
        base.OnShow();
        m_detailsView.OnShow();
    }

    protected override void OnHide()
    {
        base.OnHide();
        m_detailsView.OnHide();
    }
}
