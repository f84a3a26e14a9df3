/*
 * Builds a popup by hand, without PopupKit, to show how identity, state and animations fit
 * together. Build sets up the state manager, lets AddPopup assemble the popup under an inactive
 * root, connects a button that opens it and only then activates and enters it. Fill adds the
 * contents and the two ways to close it, after which the button on the page opens it again.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>A popup that opens and closes with its state.</summary>
internal static class PopupPage
{
    [GalleryPage("popup")]
    public static void Build()
    {
        ViewCamera.Add(10f).Background = UiParts.Cream;
        new SceneObject("States").AddComponent<UIStateManager>();
        Popup popup = AddPopup();
        Button open = UiParts.AddCanvas("Page", ViewCamera.Main).Transform.AddButton("button_green", Vector2.Zero, new Vector2(420f, 170f));
        open.Content!.AddText("Open", new Vector2(0f, 10f), 64f, UiParts.OnGreen);
        open.Clicked.Add(popup.EnterPopup);
        // Activated once it is complete and the button is connected; entering comes last, since it
        // needs an active popup.
        popup.SceneObject.SetActive(true);
        popup.EnterPopup();
    }

    private static Popup AddPopup()
    {
        // The same instance goes to the owner on the root and into the popup's state; that shared
        // object is what ties the two together. Two identities with equal names would not be the
        // same object.
        UIIdentity identity = new() { Name = "Gallery_Popup" };
        // Inactive while it is assembled, so that no component starts before its neighbours are
        // there.
        SceneObject root = new("Popup", isRect: true, isActive: false);
        Canvas canvas = root.AddComponent<Canvas>(c => (c.Camera, c.SortingLayer, c.SortingOrder) = (ViewCamera.Main, GameLayers.MainCanvas, 1));
        root.AddComponent<UIIdentityOwner>(o => o.IdentityAsset = identity);
        Popup popup = root.AddComponent<Popup>(p => (p.Canvas, p.State) = (canvas, new UIState { Name = "Gallery_Popup", Identities = [identity] }));

        UiImage shade = root.Transform.AddImage("board/cell", Vector2.Zero, Vector2.Zero);
        // Stretches the shade over its parent, which is why it was created without a size.
        shade.RectTransform.Fill();
        shade.Color = new Color(0f, 0f, 0f, 0.6f);
        Transform panel = root.Transform.AddRect("Panel", Vector2.Zero, new Vector2(860f, 900f));
        Fill(popup, panel);

        // Comes after shade and panel, since it needs both. The two animations are listed in one
        // group, so the shade fades while the panel grows or shrinks.
        root.AddComponent<AnimationGroup>(g => (g.TargetCanvas, g.Animations) = (canvas,
        [
            shade.SceneObject.AddComponent<CanvasGroupAlphaAnimation>(a =>
            {
                // The group sits on the shade alone, so the fade leaves the panel's opacity as it
                // is.
                a.Target = shade.SceneObject.AddComponent<CanvasGroup>();
                (a.InValue, a.InDuration, a.OutDuration) = (1f, 0.2f, 0.2f);
            }),
            panel.SceneObject.AddComponent<LocalScaleAnimation>(a =>
            {
                // OutBack grows the panel slightly past full size before it settles. On the way
                // out x and y shrink to 0, while z stays at 1.
                a.Target = panel;
                (a.InValue, a.InDuration, a.InEase) = (Vector3.One, 0.35f, JTEase.OutBack);
                (a.OutValue, a.OutDuration, a.OutEase) = (new Vector3(0f, 0f, 1f), 0.25f, JTEase.InQuad);
            }),
        ]));
        return popup;
    }

    private static void Fill(Popup popup, Transform panel)
    {
        panel.AddImage("ui/popup", Vector2.Zero, new Vector2(860f, 900f));
        panel.AddText("Well done!", new Vector2(0f, 384f), 72f, UiParts.OnBlue);
        panel.AddImage("ui/star_full", new Vector2(0f, 60f), 2f);
        // The popup is given this button and no click is connected here, whereas the button below
        // calls ExitPopup through its own click.
        popup.ExitButton = panel.AddImage("ui/close", new Vector2(400f, 410f)).SceneObject.AddComponent<Button>();
        Button go = panel.AddButton("button_green", new Vector2(0f, -300f), new Vector2(420f, 170f));
        go.Content!.AddText("Go on", new Vector2(0f, 10f), 64f, UiParts.OnGreen);
        go.SceneObject.AddComponent<ActionButton>();
        go.Clicked.Add(popup.ExitPopup);
    }
}
