/*
 * Builds the views that darken the screen while a power-up is in use, one for each kind, from code
 * rather than from a stored layout. AddAll calls Add for each kind, which creates the dark, the
 * board window, the card's layer with its fade, and the card, in that order. It also fills the
 * fields that Show and Hide work with, so a view can't be shown before Add has run. BuildOwnParts
 * comes last, when a kind can already rely on the card's layer.
 */
using System.Numerics;
using Tallbrook.Board.Flow;
using Tallbrook.Board.View;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.PowerUps;

/// <content>What the views are built of.</content>
public abstract partial class PowerUpHighlightView
{
    private static readonly Vector2 s_cardSize = new(1081f, 262f);
    private static readonly Vector2 s_useButtonSize = new(420f, 140f);

    /// <summary>Adds the views of all kinds.</summary>
    /// <param name="canvas">Fills the view.</param>
    internal static void AddAll(Transform canvas)
    {
        Add<HammerPowerUpView>(canvas, "ui/hammer", "Hammer", "Tap a piece to smash it!");
        Add<GunPowerUpView>(canvas, "ui/gun", "Ray gun", "Tap a cell to blast all around it!");
        Add<SwapPowerUpView>(canvas, "ui/swap", "Swap", "Tap any two pieces!");
        Add<TrainPowerUpView>(canvas, "ui/train", "Train", "Tap a piece to clear its row!");
        Add<HydrantPowerUpView>(canvas, "ui/hydrant", "Hydrant", "Tap a piece to clear its column!");
        Add<CauldronPowerUpView>(canvas, "ui/cauldron", "Cauldron", "Turns one colour into another!");
        Add<ZeplinPowerUpView>(canvas, "ui/zeplin", "Zeppelin", "Drops three well-aimed bombs!");
    }

    /// <summary>Adds what only this kind has.</summary>
    protected virtual void BuildOwnParts()
    {
    }

    /// <summary>Stands between the board and the bar.</summary>
    protected Button AddUseButton(string label, Action use)
    {
        Button button = OverlayCanvas.Transform.AddButton("button_green", new Vector2(0f, 305f), s_useButtonSize);
        // Both anchors are the middle of the lower edge, so the button keeps its size and stays
        // 305 units above that edge on any screen height.
        button.SceneObject.RectTransform.AnchorMin = button.SceneObject.RectTransform.AnchorMax = new Vector2(0.5f, 0f);
        button.Content!.AddText(label, new Vector2(0f, 8f), 66f, UiParts.OnGreen);
        button.Clicked.Add(use);
        return button;
    }

    /// <summary>
    /// The layer fills the view but starts disabled, so whoever adds one has to enable it. Show
    /// does this for the card's layer only.
    /// </summary>
    protected Canvas AddLayer(string name, SortingData place)
    {
        RectTransform rect = Transform.AddRect(name, Vector2.Zero, Vector2.Zero);
        rect.Fill();
        return rect.SceneObject.AddComponent<Canvas>(c =>
        {
            (c.SortingLayer, c.SortingOrder) = place;
            // Lets the layer sort by its own place instead of that of the canvas around it, which
            // is what puts it above the dark.
            c.OverridesSorting = true;
            c.Enabled = false;
        });
    }

    private static void Add<T>(Transform canvas, string picture, string title, string hint)
        where T : PowerUpHighlightView, new()
    {
        RectTransform rect = canvas.AddRect(typeof(T).Name, Vector2.Zero, Vector2.Zero);
        rect.Fill();
        PowerUpHighlightView view = rect.SceneObject.AddComponent<T>();
        Button dark = view.AddDark();
        // Escape arrives as a click on the dark, which is why HideIfClickedOutside looks at the
        // key before it asks where the tap was.
        dark.AnswersEscape = true;
        dark.Clicked.Add(view.HideIfClickedOutside);
        // Put beside the canvas, not into it: Open fills its mesh with world positions, while
        // whatever is in the canvas is measured in UI units.
        view.m_window = BoardWindow.Add(canvas.Parent, DarkColor);
        view.DefaultOverlayElements = [view.m_window];
        view.OverlayCanvas = view.AddLayer("Card", BoardOrder.ToolCard);
        view.m_cardFade = view.OverlayCanvas.SceneObject.AddComponent<CanvasGroupAlphaAnimation>(a =>
        {
            // Show and Hide switch BlocksPointer on this group, so a card that is fading out no
            // longer takes taps.
            a.Target = view.OverlayCanvas.SceneObject.AddComponent<CanvasGroup>();
            a.SetIn(1f, view.FadeInDuration, JTEase.OutQuint);
            a.SetOut(0f, view.FadeOutDuration, JTEase.OutQuint);
        });
        view.AddCard(picture, title, hint);
        // Needs OverlayCanvas, to which AddUseButton attaches its button, and must therefore
        // follow AddLayer.
        view.BuildOwnParts();
        // Inactive until Show, and again once a hide has completed, so that the fade out can still
        // be seen.
        view.OverlayCanvas.SceneObject.SetActive(false);
    }

    /// <summary>Covers the top bar with the labels on its upper edge.</summary>
    private void AddCard(string picture, string title, string hint)
    {
        RectTransform card = OverlayCanvas.Transform.AddRect("Card", Vector2.Zero, s_cardSize);
        BoardHud.PlaceAtTop(card, 17f);
        // This inner group stays open to taps even while Show makes the outer one block them. The
        // card covers part of the screen without catching what is meant for the things below it.
        card.SceneObject.AddComponent<CanvasGroup>(g => g.BlocksPointer = false);
        card.AddImage("ui/panel", Vector2.Zero, s_cardSize);
        card.AddImage("hud/portrait", new Vector2(-415f, 2f));
        m_uiImage = card.AddImage(picture, new Vector2(-415f, 4f), new Vector2(150f));
        card.AddText(title, new Vector2(110f, 42f), 76f, UiParts.OnBlue);
        card.AddText(hint, TextLook.Body.Sized(42f), new Vector2(110f, -44f));

        SceneObject glitter = new("Glitter", m_uiImage.Transform);
        // Particles are sized in world units, so their node is scaled up to match the UI units of
        // the picture that carries it.
        glitter.Transform.LocalScale = new Vector3(UiImage.UnitsPerWorldUnit);
        ParticleEffect effect = EngineHost.Current.Assets.Get<ParticleEffect>("effects/tool_glitter");
        m_particleImages = [ParticleSystem.Add(glitter, effect, BoardOrder.ToolCardGlitter.LayerId, BoardOrder.ToolCardGlitter.OrderInLayer)];
    }
}
