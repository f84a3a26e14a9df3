namespace Tallbrook.Engine.Ui;

/// <summary>
/// A component that sizes or places rects. A layout pass measures from the leaves up, then arranges from the top down;
/// first all widths, then all heights.
/// </summary>
public interface ILayoutController
{
    void Measure(LayoutAxis axis);

    void Arrange(LayoutAxis axis);
}
