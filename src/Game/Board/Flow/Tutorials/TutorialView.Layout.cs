/*
 * Builds the scene objects that the tutorial view draws with. Add makes one root, attaches the
 * view and lets it build its layers in turn: the dark, the lifted elements, the new item card, the
 * text panel and the pointers. Each layer is a canvas with its own place in the sorting, and all
 * but the lifted one start switched off until the view shows them. The fields for the parts are
 * set during that build, so none of them may be used earlier.
 */
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Board.Flow;

/// <content>The parts of the view.</content>
public sealed partial class TutorialView
{
    /// <summary>
    /// The power-up buttons are resolved from here when asked for, so they needn't exist when the
    /// view is built.
    /// </summary>
    private readonly IDependencyContainer m_dependencyContainer = BoardScene.Container;
    private Canvas m_canvas = null!;
    private CanvasGroup m_canvasGroup = null!;
    private MeshRenderer m_window = null!;
    private Transform m_contentContainer = null!;
    private Canvas m_front = null!;
    private UiImage m_picture = null!;
    private RectTransform m_arrowTransform = null!;
    private Transform m_arrowImage = null!;
    private RectTransform m_magicHatTransform = null!;
    private SceneObject m_tapToSkipText = null!;
    private Transform m_skipLabel = null!;

    private Canvas m_textCanvas = null!;
    private CanvasGroup m_textCanvasGroup = null!;
    private UiImage m_textRootImage = null!;
    private UiText m_tutorialText = null!;
    private UiImage m_portrait = null!;

    private CanvasFader m_cardFader = null!;
    private Transform m_cardRays = null!;
    private ParticleImage m_iconBgParticle = null!;
    private UiImage m_iconImage = null!;
    private UiText m_itemNameText = null!;
    private Transform m_newItemUnlockedText = null!;

    internal static void Add(Transform canvas)
    {
        RectTransform root = canvas.AddRect("Tutorials", Vector2.Zero, Vector2.Zero);
        root.Fill();
        root.SceneObject.AddComponent<TutorialView>(view =>
        {
            view.AddDark(root, world: canvas.Parent);
            view.m_contentContainer = AddLayer(root, "Lifted", BoardOrder.Lifted).Transform;
            // Stays on for good, unlike the other layers, because Adopt only moves rects in and
            // switches nothing.
            view.m_contentContainer.SceneObject.GetComponent<Canvas>()!.Enabled = true;
            view.AddCard(AddLayer(root, "New item", BoardOrder.NewItemCard));
            view.AddTextPanel(AddLayer(root, "Tutorial text", BoardOrder.TutorialText));
            view.AddPointers(AddLayer(root, "Pointers", BoardOrder.TutorialPointers));
        });
    }

    /// <summary>
    /// Fills the root and takes its own sorting. Pointers pass through until BlocksPointer is set,
    /// which Show does for the dark, so the layers above it don't swallow the tap that skips.
    /// </summary>
    private static Canvas AddLayer(Transform root, string name, SortingData place)
    {
        RectTransform rect = root.AddRect(name, Vector2.Zero, Vector2.Zero);
        rect.Fill();
        rect.SceneObject.AddComponent<CanvasGroup>(g => g.BlocksPointer = false);
        return rect.SceneObject.AddComponent<Canvas>(c =>
        {
            (c.SortingLayer, c.SortingOrder) = place;
            c.OverridesSorting = true;
            c.Enabled = false;
        });
    }

    /// <summary>The dark is the button that skips.</summary>
    private void AddDark(Transform root, Transform? world)
    {
        m_canvas = AddLayer(root, "Tutorial", BoardOrder.Dark);
        SceneObject dark = m_canvas.SceneObject;
        m_canvasGroup = dark.GetComponent<CanvasGroup>()!;
        m_canvasGroup.Alpha = 0f;
        dark.AddComponent<UiImage>(i => (i.Color, i.Material) = (HighlightMaterials.DarkColor, HighlightMaterials.Dark));
        // The click goes by way of the view to the manager, which decides whether it counts.
        dark.AddComponent<Button>(b => b.AnswersEscape = true).Clicked.Add(TrySkip);
        // Shares the mesh that the view owns and destroys; GetHighlightMesh switches the renderer
        // on for a caller to fill it.
        m_window = new SceneObject("Tutorial window", world).AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = m_windowMesh;
            r.Material = SpriteRenderer.DefaultMaterial;
            r.Enabled = false;
            (r.SortingLayer, r.SortingOrder) = BoardOrder.Window;
        });
    }

    private void AddTextPanel(Canvas layer)
    {
        m_textCanvas = layer;
        m_textCanvasGroup = layer.SceneObject.GetComponent<CanvasGroup>()!;
        m_textRootImage = layer.Transform.AddImage("ui/panel", Vector2.Zero, Vector2.Zero);
        m_textRootImage.RectTransform.Fill();
        // Both take the panel's own sprite, so until something sets them the text and the card use
        // the same background.
        DefaultTextBg = IconNameTextBg = m_textRootImage.Sprite;
        m_tutorialText = m_textRootImage.Transform.AddText("", TextLook.Heading, width: 1f);
        m_tutorialText.Layout.IsWrapped = true;
        m_tutorialText.RectTransform.Fill();
        // On a filled rect this is relative to the panel: one of 800 by 400 leaves the text 704 by
        // 320.
        m_tutorialText.RectTransform.SizeDelta = new Vector2(-96f, -80f);
        m_portrait = m_textRootImage.Transform.AddImage("ui/otter_neutral", new Vector2(-90f, 20f), new Vector2(300f));
        // Hangs on the panel's left edge, so it keeps its place there whatever width ShowText
        // sets.
        m_portrait.RectTransform.AnchorMin = m_portrait.RectTransform.AnchorMax = new Vector2(0f, 0.5f);
    }

    private void AddCard(Canvas layer)
    {
        Transform card = layer.Transform;
        layer.SceneObject.GetComponent<CanvasGroup>()!.Alpha = 0f;
        m_cardFader = layer.SceneObject.AddComponent<CanvasFader>();
        m_cardRays = card.AddRays(900f, new Vector2(0f, 110f), alpha: 0.6f).Transform;
        m_iconBgParticle = m_cardRays.AddParticles("effects/tool_glitter", scale: 3.2f);
        m_cardRays.SceneObject.SetActive(false);
        // The outer rect takes the scale from ShowIconWithName and the image inside it the pop, so
        // neither overwrites the other. The name below is built the same way.
        m_iconImage = card.AddRect("Icon", new Vector2(0f, 110f), Vector2.Zero).AddIcon("ui/gift", 340f);
        m_itemNameText = card.AddRect("Name", new Vector2(0f, 480f), Vector2.Zero).AddText("", Vector2.Zero, NameFontSize, UiParts.OnBlue);
        m_newItemUnlockedText = card.AddRibbon("New Item!", Hue.Red, new Vector2(0f, 690f)).Transform.Parent!;
    }

    private void AddPointers(Canvas layer)
    {
        m_front = layer;
        Transform front = layer.Transform;
        m_picture = front.AddImage("ui/gift", Vector2.Zero);
        m_magicHatTransform = front.AddImage("hud/magic_hat", Vector2.Zero).RectTransform;
        m_magicHatTransform.SceneObject.SetActive(false);

        RectTransform hint = front.AddRect("Skip hint", new Vector2(0f, 330f), Vector2.Zero);
        hint.AnchorMin = hint.AnchorMax = new Vector2(0.5f, 0f);
        m_tapToSkipText = hint.SceneObject;
        m_skipLabel = hint.AddText("Tap to continue", Vector2.Zero, 56f, UiParts.OnBlue).Transform;
        m_tapToSkipText.SetActive(false);

        m_arrowTransform = front.AddRect("Arrow", Vector2.Zero, Vector2.Zero);
        // Drawn 195 above the rect that callers place, so the rect marks the target; only the
        // image pulses.
        UiImage arrow = m_arrowTransform.AddIcon("ui/pointer_arrow", 170f, new Vector2(0f, 195f));
        m_arrowImage = arrow.Transform;
        arrow.IsPointerTarget = false;
        m_arrowTransform.SceneObject.SetActive(false);

        HandImage = front.AddImage("ui/pointer_hand", Vector2.Zero, new Vector2(160f, 190f));
        // A little beyond the tip of the finger, which would otherwise hide what it points at.
        HandImage.RectTransform.Pivot = new Vector2(0.22f, 1.04f);
        HandImage.Enabled = m_picture.Enabled = false;
        SceneObject trail = new("Trail", HandImage.Transform, isActive: false);
        // Particles are measured in world units, so under the canvas they need scaling up.
        trail.Transform.LocalScale = new Vector3(UiImage.UnitsPerWorldUnit);
        // One below the layer's order, so the trail runs behind the hand.
        HandTrail = ParticleSystem.Add(trail, EngineHost.Current.Assets.Get<ParticleEffect>("effects/hand_trail"), layer.SortingLayer, layer.SortingOrder - 1);
    }
}
