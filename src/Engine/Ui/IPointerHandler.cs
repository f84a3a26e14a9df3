using System.Numerics;

namespace Tallbrook.Engine.Ui;

/// <summary>
/// A component that reacts to the pointer on the graphics of its object and below, unless one further down does.
/// Points are in pixels of the view.
/// </summary>
public interface IPointerHandler
{
    void OnPointerDown(Vector2 pixel)
    {
    }

    /// <summary>Follows every press that the handler got, wherever the pointer is by then.</summary>
    void OnPointerUp(Vector2 pixel)
    {
    }

    /// <summary>Follows when press and release had the same handler.</summary>
    void OnPointerClick(Vector2 pixel)
    {
    }
}
