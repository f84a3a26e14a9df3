using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>
/// Shows a short warning that pops in, drifts upwards and fades. A plate behind it keeps it legible on buttons and pictures. It
/// is found through <see cref="DI"/>.
/// </summary>
public sealed class WarningTextCanvas : Component
{
    public const float DefaultFontSize = 65f;

    private const int DefaultSortingOrder = 12;

    /// <summary>On each side of the plate, so that the part of the rect which may stick out is empty.</summary>
    private const float Air = 40f;

    private static readonly Vector2 s_plateMargin = new(36f, 6f);

    private Canvas m_canvas = null!;
    private CanvasGroup m_group = null!;
    private UiText m_warningText = null!;
    private TweenHandle m_scaleTween;
    private TweenHandle m_positionTween;
    private TweenHandle m_fadeTween;

    /// <summary>The upward drift in world units.</summary>
    public float MoveAmount { get; set; } = 1.2f;

    public static WarningTextCanvas Add(Transform? parent)
    {
        Canvas canvas = parent.AddScreen("WarningText", DefaultSortingOrder);
        RectTransform rect = canvas.Transform.AddRect("Warning", Vector2.Zero, Vector2.Zero);
        CanvasGroup group = rect.SceneObject.AddComponent<CanvasGroup>(g => (g.Alpha, g.BlocksPointer) = (0f, false));
        rect.AddImage("ui/rounded", Vector2.Zero, Vector2.Zero).Stretch(new Padding(Air, Air, 0f, 0f)).Color = UiParts.NightBlue.WithAlpha(0.92f);
        UiText text = rect.AddText("", TextLook.Label.Sized(DefaultFontSize));
        return canvas.SceneObject.AddComponent<WarningTextCanvas>(w => (w.m_canvas, w.m_group, w.m_warningText) = (canvas, group, text));
    }

    public void ConfigureCanvas(int sortingLayerID, int sortingOrder) => (m_canvas.SortingLayer, m_canvas.SortingOrder) = (sortingLayerID, sortingOrder);

    /// <summary>Shows the warning in front of all screens and popups.</summary>
    public void PlayAboveScreens(Vector3 position, string warningText, float fontSize = DefaultFontSize)
    {
        ConfigureCanvas(GameLayers.MainCanvas, CanvasOrder.Warning);
        PlayWarningTextAnimation(position, warningText, fontSize, resetCanvasSorting: false);
    }

    /// <param name="resetCanvasSorting">Takes the canvas back to its place just above the board.</param>
    public void PlayWarningTextAnimation(Vector3 position, string warningText, float fontSize = DefaultFontSize, bool resetCanvasSorting = true)
    {
        if (resetCanvasSorting)
            ConfigureCanvas(SortingUtility.BoardUI, DefaultSortingOrder);
        CameraHelper.SetActiveUICamera(m_canvas);
        KillTweens();

        // The rect must have the size of this warning before it is kept on the screen.
        RectTransform rect = m_group.SceneObject.RectTransform;
        RectTransform text = m_warningText.RectTransform;
        m_warningText.Text = warningText;
        m_warningText.FontSize = fontSize;
        rect.LocalScale = Vector3.One;
        EngineHost.Current.Ui.Layout.Rebuild(text);
        rect.SetSize(new Vector2(text.Size.X + (2f * Air), text.GetPreferredSize(LayoutAxis.Vertical)) + (2f * s_plateMargin));
        Vector3 target = ClampRectInScreen(position, rect);
        rect.LocalScale = Vector3.Zero;
        rect.Position = target;
        m_group.Alpha = 1f;
        m_scaleTween = rect.JTScale(Vector3.One, 0.3f, JTEase.OutBack);
        m_positionTween = rect.JTMove(new Vector3(target.X, target.Y + MoveAmount, 0f), 2f, JTEase.OutQuad).SetDelay(0.3f);
        m_fadeTween = m_group.JTAlpha(0f, 1f, JTEase.OutQuad).SetDelay(1.3f);
    }

    /// <summary>Takes the warning away before its time, with what it was about.</summary>
    public void FadeOut(float seconds)
    {
        m_fadeTween.Kill();
        m_fadeTween = m_group.JTAlpha(0f, seconds, JTEase.OutQuad);
    }

    /// <summary>Takes back nine tenths of what the rect would stick out on one side. Leaves the rect at the given position.</summary>
    public Vector3 ClampRectInScreen(Vector3 position, RectTransform rectTransform)
    {
        rectTransform.Position = position;
        Span<Vector3> screen = stackalloc Vector3[4];
        Span<Vector3> corners = stackalloc Vector3[4];
        m_canvas.SceneObject.RectTransform.GetWorldCorners(screen);
        rectTransform.GetWorldCorners(corners);
        float overhang = corners[0].X < screen[0].X ? corners[0].X - screen[0].X : Math.Max(0f, corners[3].X - screen[3].X);
        return position with { X = position.X - (0.9f * overhang) };
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        ConfigureCanvas(SortingUtility.BoardUI, DefaultSortingOrder);
    }

    protected override void OnDestroyed() => KillTweens();

    private void KillTweens()
    {
        m_scaleTween.Kill();
        m_positionTween.Kill();
        m_fadeTween.Kill();
    }
}
