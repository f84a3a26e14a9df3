using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>
/// What all canvases share. In update, before any component, the pointer's handlers are called; after late update the
/// canvases are placed and laid out for the picture.
/// </summary>
public sealed class UiSystem
{
    /// <summary>After a click, a press within this time may be the second of a double click.</summary>
    public const double DoubleClickSeconds = 0.5;

    private const float DragThresholdPixels = 10f;
    private const float DoubleClickPixels = 30f;

    private readonly InputState m_input;
    private readonly Clock m_clock;
    private readonly GameView m_view;
    private IPointerHandler? m_pressed;
    private IDragHandler? m_dragged;
    private Vector2 m_pressPixel;
    private Vector2 m_lastPixel;

    /// <summary>What took the last click or escape key.</summary>
    private IEscapeHandler? m_clicked;
    private Vector2 m_clickPixel;
    private double m_clickTime;

    internal UiSystem(InputState input, Clock clock, GameView view)
    {
        m_input = input;
        m_clock = clock;
        m_view = view;
        input.IsSlip = IsSlip;
    }

    public UiLayout Layout { get; } = new();

    /// <summary>Whether the present press has become a drag. Still true in the click that ends it.</summary>
    public bool IsDragging { get; private set; }

    /// <summary>The canvases of which the last picture shows something, from back to front.</summary>
    public IEnumerable<Canvas> VisibleCanvases => PaintedCanvases.Where(static canvas => canvas.Items.Any(static item => item.Alpha > 0f));

    /// <summary>Every canvas that was ever active.</summary>
    internal List<Canvas> Canvases { get; } = [];

    /// <summary>The canvases of the last picture from back to front.</summary>
    internal List<Canvas> PaintedCanvases { get; } = [];

    /// <summary>
    /// The topmost graphic of the last picture that takes the pointer at a point in pixels of the view, or null where the
    /// pointer reaches the game.
    /// </summary>
    public UiGraphic? Find(Vector2 pixel)
    {
        // Beside the picture lies what has slid out of it.
        if (!new Rect(Vector2.Zero, m_view.Size).Contains(pixel))
            return null;

        for (int i = PaintedCanvases.Count - 1; i >= 0; i--)
        {
            if (PaintedCanvases[i].Find(pixel) is { } graphic)
                return graphic;
        }

        return null;
    }

    /// <summary>
    /// The topmost graphic that the last picture shows at a point in pixels of the view, and how strongly. The clear parts of a
    /// sprite count too.
    /// </summary>
    public (UiGraphic Graphic, float Alpha)? FindShown(Vector2 pixel)
    {
        for (int i = PaintedCanvases.Count - 1; i >= 0; i--)
        {
            if (PaintedCanvases[i].FindShown(pixel) is { } shown)
                return shown;
        }

        return null;
    }

    /// <summary>
    /// Whether a press there would be the second of a double click on a button that has brought something else under the pointer. It
    /// is not meant for that, and counts for nothing.
    /// </summary>
    public bool IsSlip(Vector2 pixel) =>
        m_clicked is Button { IsAimedAt: true } && m_clock.UnscaledTime - m_clickTime < DoubleClickSeconds
        && Vector2.Distance(pixel, m_clickPixel) < DoubleClickPixels && FindHandler<IPointerHandler>(pixel) != m_clicked;

    internal void HandlePointer()
    {
        Vector2 pixel = m_input.PointerPosition;
        if (m_input.PointerWentDown)
            Press(pixel);
        else if (m_input.PointerIsDown || m_input.PointerWentUp)
            Drag(pixel);
        if (!m_input.PointerIsDown)
            Release(pixel);
        if (m_input.Wheel != Vector2.Zero)
            FindHandler<IWheelHandler>(pixel)?.OnWheel(m_input.Wheel);
        if (m_input.WentDown(Key.Escape))
            PressEscape();
    }

    internal void Arrange()
    {
        foreach (Canvas canvas in Canvases)
            canvas.Place();
        Layout.RebuildStale();
        PaintedCanvases.Clear();
    }

    private void Press(Vector2 pixel)
    {
        (m_pressed, m_dragged) = (FindHandler<IPointerHandler>(pixel), FindHandler<IDragHandler>(pixel));
        m_pressPixel = pixel;
        m_lastPixel = pixel;
        IsDragging = false;
        m_dragged?.OnDragPossible();
        m_pressed?.OnPointerDown(pixel);
    }

    private void Drag(Vector2 pixel)
    {
        if (!m_dragged.Exists() || (!IsDragging && Vector2.Distance(pixel, m_pressPixel) < DragThresholdPixels))
            return;
        if (!IsDragging)
        {
            IsDragging = true;
            if (m_pressed is { } pressed && !ReferenceEquals(pressed, m_dragged) && pressed.Exists())
            {
                m_pressed = null;
                pressed.OnPointerUp(pixel);
            }

            m_dragged.OnDragBegun(m_pressPixel);
        }

        m_dragged.OnDragged(pixel, pixel - m_lastPixel);
        m_lastPixel = pixel;
    }

    private void Release(Vector2 pixel)
    {
        (IPointerHandler? pressed, IDragHandler? dragged) = (m_pressed, m_dragged);
        (m_pressed, m_dragged) = (null, null);
        if (pressed.Exists())
        {
            bool isClick = m_input.PointerWentUp && FindHandler<IPointerHandler>(pixel) == pressed;
            pressed.OnPointerUp(pixel);
            if (isClick && pressed.Exists())
            {
                (m_clicked, m_clickPixel, m_clickTime) = (pressed as Button, pixel, m_clock.UnscaledTime);
                pressed.OnPointerClick(pixel);
            }
        }

        if (IsDragging && dragged.Exists())
            dragged.OnDragEnded(pixel);
        IsDragging = false;
    }

    /// <summary>
    /// Whatever covers a handler keeps the key from it too, so only the topmost popup closes. Whoever has just closed
    /// one doesn't mean the next, which he can't have read.
    /// </summary>
    private void PressEscape()
    {
        for (int i = PaintedCanvases.Count - 1; i >= 0; i--)
        {
            Canvas canvas = PaintedCanvases[i];
            for (int j = canvas.Items.Count - 1; j >= 0; j--)
            {
                UiGraphic graphic = canvas.Items[j].Graphic;
                if (!graphic.IsRunning || graphic.SceneObject.GetComponentInParent<IEscapeHandler>() is not { AnswersEscape: true } handler
                    || FindHandler<IEscapeHandler>(canvas.GetMiddlePixel(graphic)) != handler)
                {
                    continue;
                }

                if (m_clicked is { AnswersEscape: true } && m_clicked != handler && m_clock.UnscaledTime - m_clickTime < DoubleClickSeconds)
                    return;

                // No press is near that pixel, so none is taken for a second click.
                (m_clicked, m_clickPixel, m_clickTime) = (handler, new Vector2(float.NaN), m_clock.UnscaledTime);
                handler.OnEscape();
                return;
            }
        }
    }

    private T? FindHandler<T>(Vector2 pixel)
        where T : class => Find(pixel)?.SceneObject.GetComponentInParent<T>();
}
