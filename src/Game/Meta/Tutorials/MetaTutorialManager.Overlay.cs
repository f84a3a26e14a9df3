/*
 * Builds and drives the overlay that tutorials draw on: a dimmed background that catches the
 * pointer, an arrow, a text box with a mascot, and a prompt to tap. Add builds it once and fills
 * the fields that the other methods work on. After that a tutorial calls Show or ShowEmpty for a
 * step and Hide at the end. Hide also restores the default box size and dim, so a special size or
 * dim has to be set after it and lasts until the next one.
 */
using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

public enum ArrowPointingDirection
{
    Up,
    Down,
    Left,
    Right,
    /// <summary>
    /// ShowArrow switches the arrow off for this one.
    /// </summary>
    None,
}

/// <param name="Text">Without one there is no box.</param>
/// <param name="Position">Of the box, from the middle of the view.</param>
[Designer]
public record struct TutorialText(string Text, Vector2 Position);

public sealed partial class MetaTutorialManager
{
    public const float DefaultDim = 0.5f;

    private const float ArrowSize = 170f;
    private const float BoxMargin = 50f;

    private static readonly Vector2 s_infoBoxSize = new(636f, 228f);

    private SceneObject m_tutorialCanvas = null!;
    private UiImage m_bgImage = null!;
    private AnimationBase m_bgAnimation = null!;
    private Transform m_arrowTransform = null!;
    private RectTransform m_infoBoxTransform = null!;
    private UiText m_infoText = null!;
    private SceneObject m_lion = null!;
    private AnimationBase m_tapToContinueAnimation = null!;
    private AnimationBase m_infoBoxAnimation = null!;

    /// <summary>
    /// Degrees about Z, counterclockwise, for an arrow that points up at 0. Left is therefore 90
    /// and Right -90; Up and None share the 0.
    /// </summary>
    public static float GetRotationForDirection(ArrowPointingDirection direction) => direction switch
    {
        ArrowPointingDirection.Down => 180f,
        ArrowPointingDirection.Left => 90f,
        ArrowPointingDirection.Right => -90f,
        _ => 0f,
    };

    /// <param name="arrowPosition">Of the arrow's tip, in the world.</param>
    /// <param name="showLion">Whether the mascot looks over the box.</param>
    public void Show(Vector3 arrowPosition, ArrowPointingDirection direction, TutorialText text, bool showLion)
    {
        m_tutorialCanvas.SetActive(true);
        ShowArrow(arrowPosition, direction);
        ShowInfoBox(text);
        ShowBgImage();
        m_lion.SetActive(showLion);
    }

    /// <summary>Shows nothing, and keeps the pointer from all that isn't in front.</summary>
    public void ShowEmpty()
    {
        // Hide first clears what an earlier step left. The image stays enabled, and so catches the
        // pointer, while its colour has alpha 0. A later Show doesn't bring the dim back, as it
        // fades the group and leaves the colour alone; Hide or SetBgImageOpaque does.
        Hide();
        Show(default, ArrowPointingDirection.None, default, showLion: false);
        SetBgImageTransparent();
    }

    /// <summary>
    /// Works on the visuals alone. IsTutorialActive stays as it was, and the caller has to see to
    /// it.
    /// </summary>
    public void Hide()
    {
        m_tutorialCanvas.SetActive(false);
        m_lion.SetActive(false);
        HideArrow();
        HideInfoBox();
        HideBgImage();
        SetBgImageOpaque(DefaultDim);
        HideTapToContinue();
    }

    public void ShowArrow(Vector3 position, ArrowPointingDirection direction)
    {
        m_arrowTransform.Position = position;
        // A world position can bring a depth with it; zero puts the arrow back in the plane of its
        // parent.
        m_arrowTransform.LocalPosition = m_arrowTransform.LocalPosition with { Z = 0f };
        m_arrowTransform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(GetRotationForDirection(direction)));
        m_arrowTransform.SceneObject.SetActive(direction != ArrowPointingDirection.None);
    }

    public void HideArrow() => m_arrowTransform.SceneObject.SetActive(false);

    /// <summary>In a view too short for its position, the box stays inside.</summary>
    public void ShowInfoBox(TutorialText text)
    {
        m_infoBoxTransform.SceneObject.SetActive(!string.IsNullOrEmpty(text.Text));
        if (string.IsNullOrEmpty(text.Text))
            return;
        // The farthest that the box's middle may lie from the view's middle. In a view 1920 high,
        // a box of 228 gives (1920 - 228) / 2 - 50 = 796, so a Y of 900 becomes 796. The view must
        // be at least 100 taller than the box, because Math.Clamp needs a minimum no greater than
        // its maximum.
        float reach = ((m_tutorialCanvas.RectTransform.Size.Y - m_infoBoxTransform.SizeDelta.Y) / 2f) - BoxMargin;
        m_infoBoxTransform.AnchoredPosition = text.Position with { Y = Math.Clamp(text.Position.Y, -reach, reach) };
        m_infoText.Text = text.Text;
        // Back to the out state first, so that a new text pops in even if the box was already
        // showing.
        m_infoBoxAnimation.SetState(false);
        m_infoBoxAnimation.AnimateIn();
    }

    public void HideInfoBox()
    {
        m_infoBoxTransform.SceneObject.SetActive(false);
        ResetInfoBoxSize();
    }

    public void SetInfoBoxSize(Vector2 size) => m_infoBoxTransform.SizeDelta = size;

    public void ResetInfoBoxSize() => SetInfoBoxSize(s_infoBoxSize);

    /// <summary>It takes the pointer at once, however clear it is, and darkens by and by.</summary>
    public void ShowBgImage()
    {
        m_bgImage.Enabled = true;
        m_bgAnimation.AnimateIn();
    }

    public void HideBgImage() => m_bgImage.Enabled = false;

    public void SetBgImageTransparent() => SetBgImageOpaque(0f);

    public void SetBgImageOpaque(float alpha) => m_bgImage.Color = m_bgImage.Color.WithAlpha(alpha);

    public void ShowTapToContinue() => m_tapToContinueAnimation.AnimateIn();

    public void HideTapToContinue() => m_tapToContinueAnimation.AnimateOut();

    /// <summary>
    /// The root stays inactive until the last line. OnCreated calls Hide, which uses the canvas,
    /// arrow, box and prompt, so those fields must be filled before the manager wakes. The manager
    /// sits on the root and Hide switches off only the screen below it, so routines hosted by the
    /// manager outlive a hidden overlay.
    /// </summary>
    internal static void Add(Transform parent, Sequence steps)
    {
        SceneObject root = new("Tutorials", parent, isActive: false);
        MetaTutorialManager manager = root.AddComponent<MetaTutorialManager>(m => m.m_sequence = steps);
        Transform overlay = root.Transform.AddScreen("Tutorial", CanvasOrder.Tutorial).Transform;
        manager.m_tutorialCanvas = overlay.SceneObject;
        manager.m_bgImage = overlay.AddFill(Kit.Dim);
        manager.m_bgAnimation = manager.m_bgImage.SceneObject.AddComponent<CanvasGroupAlphaAnimation>(a =>
        {
            // The fade runs on this group's alpha and the strength of the dim sits in the image's
            // colour, so either can change without the other.
            a.Target = manager.m_bgImage.SceneObject.AddComponent<CanvasGroup>();
            a.SetIn(1f, 0.2f, JTEase.OutQuad);
            a.StartFromFixedState = true;
        });

        // The arrow and the box may lie across what is highlighted, and take no tap from it.
        RectTransform front = overlay.AddArea("Hints");
        // One above the order that HighlightableItem uses by default for what it lifts.
        front.SceneObject.AddComponent<Canvas>(c => c.SortApart(GameLayers.MainCanvas, CanvasOrder.AboveTutorial + 1));
        front.SceneObject.AddComponent<CanvasGroup>(g => g.BlocksPointer = false);
        manager.AddInfoBox(front);
        manager.AddArrow(front);
        RectTransform prompt = front.AddRect("Continue", Vector2.Zero, Vector2.Zero).Pin(Alignment.Bottom, 0f, 240f);
        TapToContinue.Add(prompt, "Tap to continue");
        manager.m_tapToContinueAnimation = prompt.AddPop();
        manager.m_tapToContinueAnimation.SetState(false);
        root.SetActive(true);
    }

    /// <summary>
    /// The mascot is a child of the box, so without a text it stays hidden even if showLion is set.
    /// Panel and text are stretched, and follow when SetInfoBoxSize changes the box.
    /// </summary>
    private void AddInfoBox(Transform parent)
    {
        m_infoBoxTransform = parent.AddRect("Info", Vector2.Zero, s_infoBoxSize);
        m_lion = m_infoBoxTransform.AddIcon("ui/otter_cheering", 400f).Pin(Alignment.TopLeft, 110f, 140f).SceneObject;
        m_infoBoxTransform.AddImage("ui/panel", Vector2.Zero, Vector2.Zero).Stretch(new Padding(-40f, -40f, -10f, -10f));
        m_infoText = m_infoBoxTransform.AddText("", TextLook.Heading.Sized(56f), width: 1f).Stretch(new Padding(10f, 10f, 26f, 34f));
        m_infoBoxAnimation = m_infoBoxTransform.AddPop();
    }

    /// <summary>
    /// The outer rect has no size and marks the tip; ShowArrow moves and turns only that. The
    /// picture is set off by half its size, 170 / 2 = 85, so it turns about the tip and not about
    /// its own middle. The loop draws it 50 away from the tip and back, in whichever direction it
    /// points.
    /// </summary>
    private void AddArrow(Transform parent)
    {
        m_arrowTransform = parent.AddRect("Arrow", Vector2.Zero, Vector2.Zero);

        // The picture is lit for pointing down, as it mostly does.
        RectTransform picture = m_arrowTransform.AddIcon("ui/pointer_arrow", ArrowSize, new Vector2(0f, -ArrowSize / 2f)).RectTransform;
        picture.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI);
        picture.SceneObject.AddComponent<AnchoredPositionAnimation>(a =>
        {
            a.Target = picture;
            a.OutValue = picture.AnchoredPosition;
            a.SetIn(picture.AnchoredPosition - new Vector2(0f, 50f), 0.4f, JTEase.InOutSine);
            a.Loop = true;
        });
    }
}
