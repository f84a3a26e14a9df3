using System.Numerics;

namespace Tallbrook.Engine.Graphics;

/// <summary>One picture of a camera: where it goes and how the world is laid onto it.</summary>
/// <param name="Target">Null draws into the window.</param>
/// <param name="Viewport">In pixels of the target, from its bottom left. Nothing is drawn outside.</param>
/// <param name="Background">Fills the viewport first; null draws over what is there.</param>
public readonly record struct DrawPass(RenderTexture? Target, Rect Viewport, Color? Background, Matrix4x4 WorldToClip);
