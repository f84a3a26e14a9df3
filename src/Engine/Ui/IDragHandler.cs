using System.Numerics;

namespace Tallbrook.Engine.Ui;

/// <summary>
/// A component that is dragged by the graphics of its object and below. A drag takes the press away from any other
/// <see cref="IPointerHandler"/>. Points are in pixels of the view.
/// </summary>
public interface IDragHandler
{
    /// <summary>The pointer went down; it may never move far enough.</summary>
    void OnDragPossible()
    {
    }

    /// <param name="pixel">Where the pointer went down.</param>
    void OnDragBegun(Vector2 pixel)
    {
    }

    /// <summary>Runs in every frame of the drag, also while the pointer rests.</summary>
    void OnDragged(Vector2 pixel, Vector2 delta);

    void OnDragEnded(Vector2 pixel)
    {
    }
}
