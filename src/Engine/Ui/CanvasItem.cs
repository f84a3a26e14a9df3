using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Ui;

/// <summary>A graphic as a canvas draws it.</summary>
/// <param name="Clip">In pixels of the camera's picture.</param>
internal readonly record struct CanvasItem(UiGraphic Graphic, float Alpha, Rect? Clip);
