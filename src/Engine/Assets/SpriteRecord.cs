using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Assets;

/// <summary>What an atlas says about one of its sprites; see <see cref="Sprite"/>.</summary>
internal readonly record struct SpriteRecord(
    string Name,
    Rect PixelRect,
    Rect VisibleRect,
    float PixelsPerUnit,
    Vector2 Pivot,
    Vector4 Border);
