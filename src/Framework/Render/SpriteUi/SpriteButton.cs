using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Marks what is pressed in a <see cref="SpriteCanvas"/>.</summary>
public sealed class SpriteButton : Component;
