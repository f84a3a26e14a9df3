using System.Numerics;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>
/// What all canvases share. In update, before any component, the pointer's handlers are called; after late update the
/// canvases are placed and laid out for the picture.
/// </summary>
public sealed class UiSystem
{
    private readonly InputState m_input;
    private IPointerHandler? m_pressed;

    internal UiSystem(InputState input) => m_input = input;

    public UiLayout Layout { get; } = new();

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
        for (int i = PaintedCanvases.Count - 1; i >= 0; i--)
        {
            if (PaintedCanvases[i].Find(pixel) is { } graphic)
                return graphic;
        }

        return null;
    }

    internal void HandlePointer()
    {
        Vector2 pixel = m_input.PointerPosition;
        if (m_input.PointerWentDown)
        {
            m_pressed = FindHandler(pixel);
            m_pressed?.OnPointerDown(pixel);
        }
        else if (m_input.PointerWentUp && m_pressed is { } pressed)
        {
            m_pressed = null;
            if (!pressed.Exists())
                return;
            bool isClick = FindHandler(pixel) == pressed;
            pressed.OnPointerUp(pixel);
            if (isClick && pressed.Exists())
                pressed.OnPointerClick(pixel);
        }
    }

    internal void Arrange()
    {
        foreach (Canvas canvas in Canvases)
            canvas.Place();
        Layout.RebuildStale();
        PaintedCanvases.Clear();
    }

    private IPointerHandler? FindHandler(Vector2 pixel) => Find(pixel)?.SceneObject.GetComponentInParent<IPointerHandler>();
}
