using System.Numerics;
using System.Xml.Linq;

namespace Tallbrook.ContentBuilder.Art;

/// <summary>An SVG file with what its root says about the sprite. Lengths are in baked pixels.</summary>
/// <param name="Name">Path below the art folder without extension.</param>
/// <param name="Document">Complete: what it uses of the shared definitions is in it.</param>
/// <param name="Scale">Baked pixels for each pixel of the drawing.</param>
/// <param name="Border">Left, bottom, right, top.</param>
/// <param name="FieldReach">How far from the outline of its shape distances are baked in place of the drawing, or 0.</param>
internal sealed record Drawing(
    string Name,
    string File,
    XDocument Document,
    int Width,
    int Height,
    float Scale,
    float PixelsPerUnit,
    Vector2 Pivot,
    Vector4 Border,
    float FieldReach);
