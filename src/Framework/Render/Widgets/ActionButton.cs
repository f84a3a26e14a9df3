using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Marks the button below a <see cref="Popup"/> that does what the popup is for.</summary>
public sealed class ActionButton : Component;
