using Tallbrook.Engine.Assets;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// Calls a public method marked <see cref="DesignerCallableAttribute"/> when the clip passes the time. The receiver is the
/// nearest component that has it, on the animated object or above.
/// </summary>
/// <param name="Argument">An int, float, bool or string, or null for a method without parameter.</param>
public readonly record struct ClipEvent(float Time, string Method, object? Argument = null);
